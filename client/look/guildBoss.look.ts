/*
 * Plays the guild boss from an empty den to a settled fight. inDen logs in at the hour visitTime
 * works out, opens the den and runs the given step. invite, gather and fight build on one another,
 * each going one stage further. pretendDay takes another way: it writes figures into the shared
 * VQGuildBossMgr and announces them by an event.
 */
import { tap, tapText } from "../../engine";
import { eUnionBossStatue } from "../message/enums";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { lairHours } from "../src/module/VQGuildBoss/rules";
import { VQGuildBossMgr } from "../src/module/VQGuildBoss/VQGuildBossMgr";
import { VQGuildBossSettingTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, settle, until } from "./scene";

const DEN = 1265;
const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { 221: 9, 238: 120 } };
const views = UINameConst;

/** The boss comes on two days of the week. Hours after he has come he may be all but beaten. */
function visitTime(now: number, isAwake: boolean): number {
  const settings = VQGuildBossSettingTbl.getCfg(1)!;
  const visit = lairHours(now, settings)!;
  // Shortly after the visit is over, when the boss has gone.
  if (!isAwake) return visit.end + 600;
  // A visit that has already begun is passed over for the next, looked up from its end, so that
  // the login falls just after a beginning. With a visit from 1000 to 2000, now = 900 gives 1060,
  // while now = 1500 gives the following visit's begin + 60.
  return (visit.begin > now ? visit : lairHours(visit.end, settings)!).begin + 60;
}

const inDen = (then = async () => {}, isAwake = true) =>
  inGame(
    async () => {
      JumpView.jump(DEN);
      await until(() => FGUIManager.ins.getActivePanel(views.VQGuildBossMainView.uiName));
      await play(1200);
      await then();
    },
    { ...MEMBER, loginAt: (now) => visitTime(now, isAwake) },
  );

/**
 * Looks the page up anew at each call; it may be called only while the den's main view is active.
 */
const page = () => FGUIManager.ins.getActivePanel(views.VQGuildBossMainView.uiName)!.ui;

async function invite(): Promise<void> {
  tapText("组队去会它");
  await settle();
  await play(600);
  tap(page().m_slot1);
  // This text belongs to the invitation list, which stays open for gather to use.
  await until("借影子");
  await play(600);
}

async function gather(): Promise<void> {
  await invite();
  tapText("借影子");
  await play(900);
  // A second shadow is asked. The list then closes without a tap here, and that is the sign to go
  // on.
  tapText("借影子");
  const { uiName } = views.VQGuildBossInvitationListView;
  await until(() => !FGUIManager.ins.getActivePanel(uiName)); // a busy server takes its time
  await play(1500);
}

/**
 * Ends with the battle view active, so the looks that follow read its ui without waiting for it.
 */
async function fight(): Promise<void> {
  await gather();
  tap(page().m_btn_fight);
  await until(() => FGUIManager.ins.getActivePanel(views.VQBattleTeamView.uiName));
  await play(3500);
}

/** In the middle of a busy day. */
function pretendDay(): void {
  const boss = VQGuildBossMgr.ins;
  const { now, weak } = { now: ServerTime.serverTime, weak: eUnionBossStatue.weak };
  Object.assign(boss.bossData, { curHp: 148_200, beatCount: 23, killCount: 3 });
  Object.assign(boss.bossData, { statue: weak, changeTime: now - 400 });
  const drops = [
    [238, 6],
    [232, 4],
  ];
  Object.assign(boss.own, { harm: 264_000, killsId: 1, unionBoss: [2, now - 5000], drops });
  // Comes after all the fields are set, so that listeners read the finished figures.
  E.ins.event(EventName.VQ_GUILD_BOSS_CHANGED);
}

export const guildBossAsleep = inDen(undefined, false);
export const VQGuildBossMainView = inDen(async () => {
  // Runs with the page already open, so it is the event that brings the figures onto it.
  pretendDay();
  await play(1200);
});
export const VQGuildBossInvitationListView = inDen(invite);
/** With one of the team asked to go home again. */
export const guildBossTeam = inDen(async () => {
  await gather();
  tap(page().m_slot1);
  await play(600);
});
/** With the hint for a newcomer. */
export const VQBattleTeamView = inDen(async () => {
  await fight();
  const { ui } = FGUIManager.ins.getActivePanel(views.VQBattleTeamView.uiName)!;
  ui.m_hint.set({ text: "打开自动，灵宝会自己出手", visible: true });
});
export const guildBossBeaten = inDen(async () => {
  await fight();
  const { ui } = FGUIManager.ins.getActivePanel(views.VQBattleTeamView.uiName)!;
  await film(10, 250);
  // The skip button is not there from the start of the fight, and the tap has to wait until it
  // shows.
  await until(() => ui.m_btn_skip.visible);
  tap(ui.m_btn_skip);
  await until(() => ui.m_settlement.visible);
  await play(900);
});
export const VQGuildBossRewardView = inDen(async () => {
  pretendDay();
  tap(page().m_btn_kill);
  await play(1500);
});
export const VQGuildBossRankView = inDen(async () => {
  tapText("排行");
  await play(1500);
});
/** What the guild reads of a call, once somebody has followed it. */
export const guildBossCall = inDen(async () => {
  // The call goes out before the fight, so that it stands in the chat when that is opened at the
  // end.
  tap(page().m_btn_call);
  await fight();
  const { ui } = FGUIManager.ins.getActivePanel(views.VQBattleTeamView.uiName)!;
  await until(() => ui.m_btn_skip.visible);
  tap(ui.m_btn_skip);
  await until(() => ui.m_settlement.visible);
  tap(ui.m_btn_leave);
  await play(1500);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 3]);
  await play(1500);
});
