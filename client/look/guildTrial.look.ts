/** The guild trial, in a week that has one. */
import { tap, tapText } from "../../engine";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import {
  dateOffset,
  isTrialWeek,
  trialWeek,
  vaultDay,
  weeksUntilTrial,
} from "../src/module/VQQinLing/rules";
import { VQQinLingMgr } from "../src/module/VQQinLing/VQQinLingMgr";
import { QinLingPlayerType } from "../src/module/VQQinLing/VQQinLingTypes";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, weekStart } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { GOLD: 5000, 219: 5 } };
const views = UINameConst;
const trial = () => VQQinLingMgr.ins;

/**
 * Opens a page over those already open and returns only once its panel is active and has played on
 * for a while, so callers can reach into its ui straight away.
 */
const shown = async (view: UIInfo, args?: unknown) => {
  FGUIManager.ins.createOrOpenPanel2(view, { args: args as never, isCloseOther: false });
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(1800);
};

/** Noon of the first or of the vault's second day, in the first trial of a world that opens now. */
function trialNoon(now: number, isVaultOpen: boolean): number {
  // A count of 0 is falsy and becomes 2, so the login is not put into the week that is already
  // running.
  const weeks = weeksUntilTrial(trialWeek(now, now)) || 2;
  const turn = dateOffset(); // in the first hours of a Monday the old week goes on
  // Taking turn off again leaves the midnight of Monday, so the half day added below comes out at
  // noon.
  const monday = weekStart(now, turn) - turn + weeks * SECONDS_PER_WEEK;
  // If vaultDay() gives 3, an open vault means Monday plus three and a half days, Thursday noon.
  // Otherwise the factor is 0 and it stays Monday noon.
  return monday + (isVaultOpen ? vaultDay() : 0) * SECONDS_PER_DAY + SECONDS_PER_DAY / 2;
}

/**
 * Logs in at the date from trialNoon and runs the scene's own step once the trial's info has
 * arrived. loginAt is a function, so the date follows the now that it is handed and not the moment
 * this module loads.
 */
const inTrial = (isVaultOpen: boolean, then: () => unknown) =>
  inGame(
    async () => {
      await until(() => trial().info);
      // Guards the date arithmetic above: should the login fall into another week, the scene stops
      // with an error instead of showing a page without a trial.
      if (!isTrialWeek(trial().activityWeek)) throw new Error("this is no week of the trial");
      await then();
    },
    { ...MEMBER, loginAt: (now) => trialNoon(now, isVaultOpen) },
  );

/** What lies behind him; the server knows nothing of it. */
function pretend(held: Partial<NonNullable<VQQinLingMgr["info"]>>): void {
  // An answer from the server would write over the pretended fields. The replacement only sends
  // the update event, so listeners draw again from what is held here.
  trial().reqInfo = () => E.ins.event(EventName.VQ_QIN_LING_INFO_UPDATE);
  // info has to be there already, which the wait in inTrial sees to. Fields that held does not
  // name keep their values.
  Object.assign(trial().info!, held);
}

/**
 * The room is ready only when session.created turns true, so scenes that open the boss page as
 * Hoster await this first.
 */
async function makeRoom(): Promise<void> {
  trial().tryCreateTeam();
  await until(() => trial().session.created);
}

/**
 * Pairs of an id or currency key and a count. 238 and GOLD come twice with different counts, so a
 * map by key would keep only eight of the ten.
 */
const REWARDS: [number | string, number][] = [
  [238, 14],
  [634, 4],
  [614, 1],
  ["GOLD", 6],
  [501, 12],
  [431, 4],
  ["MONEY", 1500],
  [615, 1],
  [238, 20],
  ["GOLD", 9],
];

export const VQQinLingMainView = inTrial(false, () => shown(views.VQQinLingMainView));
export const VQQinLingPreBossView = inTrial(false, async () => {
  pretend({ accumDamage: 620_000, rewardDamage: 300_000, fightCount: 1 });
  await shown(views.VQQinLingPreBossView);
  // By now reqInfo is the function that pretend put in, so this sends the update event to the open
  // page and no request goes out.
  trial().reqInfo();
  await play(1500);
});
/** Before a door, which is being knocked at. */
export const VQQinLingBaoKuMainView = inTrial(true, async () => {
  pretend({ level: 2, baokuHP: 500, powerChargeCount: 2 });
  await shown(views.VQQinLingBaoKuMainView);
  await play(1200);
});
export const trialDoorKnocked = inTrial(true, async () => {
  pretend({ level: 2, baokuHP: 500, powerChargeCount: 2 });
  await shown(views.VQQinLingBaoKuMainView);
  await play(1200);
  // The tap below then only hears that the knock went through; its outcome is written by hand
  // afterwards.
  trial().knock = () => true;
  tap(
    FGUIManager.ins.getActivePanel(views.VQQinLingBaoKuMainView.uiName)!.ui.m_doorPage.m_btn_power,
  );
  await play(300);
  // The answer comes while the knock still sounds; then the door gives in.
  Object.assign(trial().info!, { level: 3, baokuHP: 900, rewards: REWARDS });
  // Level, HP and rewards are written before the event, so whoever listens finds level 3 and no
  // longer level 2.
  E.ins.event(EventName.VQ_QIN_LING_BAO_KU_DOOR_REFRESH);
  await film(12, 160);
});
export const trialVaultBoss = inTrial(true, async () => {
  await shown(views.VQQinLingBaoKuMainView);
  await play(1800);
});
export const trialVaultDone = inTrial(true, async () => {
  pretend({ level: 15 });
  await shown(views.VQQinLingBaoKuMainView);
  await play(1800);
});
export const VQQinLingBaoKuBossView = inTrial(true, async () => {
  await makeRoom();
  await shown(views.VQQinLingBaoKuBossView, QinLingPlayerType.Hoster);
  // Invites only after the page is open, so the second player's coming is seen on it.
  trial().reqInvite("");
  await until(() => trial().peekP2(false));
  await play(1800);
});
export const VQQinLingInviteView = inTrial(true, async () => {
  await makeRoom();
  await shown(views.VQQinLingBaoKuBossView, QinLingPlayerType.Hoster);
  // shown does not close other pages, so the invitation lies over the room.
  await shown(views.VQQinLingInviteView);
});
export const VQQinLingBaoKuRewardsView = inTrial(true, async () => {
  pretend({ level: 3, rewards: REWARDS });
  await shown(views.VQQinLingBaoKuRewardsView);
  const { ui } = FGUIManager.ins.getActivePanel(views.VQQinLingBaoKuRewardsView.uiName)!;
  for (const icon of [ui.m_icon3, ui.m_icon7]) {
    tap(icon);
    await play(400);
  }
});
export const VQQinLingRankView = inTrial(true, async () => {
  await shown(views.VQQinLingRankView);
});
export const trialRankGuilds = inTrial(true, async () => {
  await shown(views.VQQinLingRankView, 1);
});
export const VQQinLingLogView = inTrial(true, async () => {
  // What both entries share. The time is 4000 seconds back, which is one hour, six minutes and
  // forty seconds ago.
  const entry = { helpTime: ServerTime.serverTime - 4000, helpUserBatch: 1, cfgId: 68101 };
  // Emptied before the page opens, since an answer to its request could replace the two entries
  // set below.
  trial().reqLogs = () => {};
  trial().logs = [
    { ...entry, isHelp: true, helpUserNickname: "柳青", score: 4, level: 3 },
    { ...entry, isHelp: false, helpUserNickname: "石敢", score: 0, level: 0 },
  ];
  await shown(views.VQQinLingLogView);
});
export const VQQinLingBossInfoView = inTrial(false, () =>
  shown(views.VQQinLingBossInfoView, 68199),
);
export const VQQinLingLevelMapView = inTrial(true, async () => {
  pretend({ level: 3 });
  await shown(views.VQQinLingLevelMapView);
});
export const VQQinLingGiftView = inTrial(false, () => shown(views.VQQinLingGiftView));
/** The examiner, and what a talk with him has brought. */
export const trialExam = inTrial(false, async () => {
  await shown(views.VQQinLingPreBossView);
  tapText("开考");
  const fight = await until(() => FGUIManager.ins.getActivePanel(views.VQCombat.uiName));
  await play(3000);
  // The skip button is grayed at first; the scene ends when it can be pressed.
  await until(() => !fight.ui.m_btn_skip.grayed);
});
