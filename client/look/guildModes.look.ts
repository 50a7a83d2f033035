/*
 * Puts the guild's worm, the tips of its map and the forbidden land into states that depend on the
 * hour, mostly by choosing the login time and moving the server's clock. withWorm and onMap
 * prepare the game and then run a scene's step, with waitForWorm bringing the worm out; atGate
 * does the same for the land, open or shut. Map tips are reached by putting an event of the wanted
 * kind into the guild's data and clicking its cell. Events have to be loaded before the clock is
 * moved or a cell is read.
 */
import { tap, tapText } from "../../engine";
import { FakeSLGFixedGridCFGIdEm, FakeSLGGridTypeEm, unionSLGType } from "../message/enums";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQGuildForbiddenLandMgr } from "../src/module/VQGuildForbiddenLand/VQGuildForbiddenLandMgr";
import { openHours } from "../src/module/VQGuildForbiddenLand/rules";
import { type MapEvent, VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "../src/module/VQGuildWorld/rules/grid";
import type { TipArgs } from "../src/module/VQGuildWorld/tips/openCellTip";
import { VQGuildWorldBossMgr } from "../src/module/VQGuildWorldBoss/VQGuildWorldBossMgr";
import { VQGuildWorldMVPRewardTbl } from "../src/tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { forgetOwed, type GameOptions, inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { GOLD: 5000 } };
/** On the morning of a day on which the worm comes. */
const HUNTER = {
  ...MEMBER,
  // Nine in the morning, seven days after the start of the current day.
  loginAt: (now: number) => dayStart(now) + 7 * SECONDS_PER_DAY + timeOfDay(9),
};
const views = UINameConst;

/**
 * The clock takes a difference and not a moment, so the target is first set against the present
 * server time. The wait then makes sure that the new time is in force before the scene goes on.
 */
async function goTo(time: number): Promise<void> {
  await moveServerClock(time - ServerTime.serverTime);
  await until(() => ServerTime.serverTime >= time);
  await play(800);
}

/** Half of its hour is over: the residents have been there. */
async function waitForWorm(): Promise<void> {
  // The activity's data is asserted here. Start and end are averaged: an activity from 1000 to
  // 4600 puts the clock at 2800.
  const { startTime, endTime } = VQGuildWorldBossMgr.activityData!.getTime();
  await goTo((startTime + endTime) / 2);
  // Twice, for the residents' round.
  await goTo(ServerTime.serverTime + 200);
  // An event alone is not enough: the scenes also want damage by the guild, so that there is
  // something to show.
  await until(() => VQGuildWorldBossMgr.ins.event && VQGuildWorldBossMgr.ins.guildDamage > 0);
}

const shown = async (view: UIInfo, args?: unknown) => {
  FGUIManager.ins.createOrOpenPanel2(view, { args });
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(1500);
};

/**
 * The step is a function so that it runs only when the worm is out. What it reads, such as
 * wormCell(), would be too early if worked out when the scene is declared.
 */
const withWorm = (then: () => unknown) =>
  inGame(async () => {
    await until(() => VQGuildSLGDataMgr.ins.events.length > 0);
    await waitForWorm();
    await then();
  }, HUNTER);

/**
 * Gives the arguments of a cell tip in their fixed order: grid data, the cell's place and key, the
 * event. The point comes from the fixed grid and so does not hang on the event, which may be
 * undefined.
 */
function wormCell(): TipArgs {
  const point = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.SandWorm);
  const { event } = VQGuildWorldBossMgr.ins;
  const key = event?.guid ?? "";
  return [gridDataOf(point)!, { point, type: FakeSLGGridTypeEm.Event, key }, event];
}

/** Before it comes for the first time. */
export const wormAsleep = inGame(() => shown(views.VQGuildWorldBossInfoView2), MEMBER);
export const VQGuildWorldBossInfoView2 = withWorm(async () => {
  // Set after the wait and before the view opens, so that the view starts with these figures.
  Object.assign(VQGuildWorldBossMgr.ins._bossInfo!, { harm: 62_000, reward: 1 });
  await shown(views.VQGuildWorldBossInfoView2);
});
export const VQGuildWorldBossInfoView = withWorm(async () => {
  await shown(views.VQGuildWorldBossInfoView);
  // Pages count from 0, so this turns to the second one, which is possible only once the panel is
  // active.
  FGUIManager.ins.getActivePanel(views.VQGuildWorldBossInfoView.uiName)!.ui.m_c1.selectedIndex = 1;
  await play(800);
});
export const VQGuildWorldBossRewardsView = withWorm(() => shown(views.VQGuildWorldBossRewardsView));
export const VQGuildWorldBossRankView = withWorm(() => shown(views.VQGuildWorldBossRankView));
export const VQGuildWorldBossDrumView = withWorm(async () => {
  // The drum view is not opened from here: sending the drum brings it up, and the scene just waits
  // for it.
  VQGuildWorldBossMgr.ins.sendDrum();
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldBossDrumView.uiName));
  await play(1500);
});
export const VQGuildWorldBossMVPRewardRateTipView = inGame(
  () =>
    shown(views.VQGuildWorldBossMVPRewardRateTipView, {
      mvpCFG: VQGuildWorldMVPRewardTbl.getCFGByDamage(70_000),
    }),
  MEMBER,
);
export const VQGuildWorldBossTeamInfo2 = withWorm(() =>
  shown(views.VQGuildWorldBossTeamInfo2, wormCell()),
);
export const VQGuildWorldTip7 = withWorm(() => shown(views.VQGuildWorldTip7, wormCell()));

const onMap = (then: () => unknown, player: GameOptions = MEMBER) =>
  inGame(async () => {
    tapText("探宝团");
    await until(() => FakePlaySLGMgr.ins.running);
    // Other modes tell of themselves first.
    await play(2500);
    // Any of these may lie over the map and would be in the way of the click that a scene makes
    // next.
    for (const view of [views.VQGuildLvupView, views.VQGuildMiragePreView, views.VQGuildGVGPreView])
      FGUIManager.ins.closePanel(view.uiName);
    forgetOwed();
    await play(600);
    await then();
  }, player);

export const VQGuildWorldBossTeamInfo = onMap(async () => {
  await waitForWorm();
  const [{ point }] = wormCell();
  // The map goes to a place 162 beyond the worm's point, 1162 for a point of 1000, while the click
  // below is still on the worm's own.
  await FakePlaySLGMgr.ins.changeMapPosByPoint(point + 2 + 2 * 80);
  FakePlaySLGMgr.ins.onClickMap(point);
  await play(1500);
}, HUNTER);

/** An event of that kind where a monster stands. */
async function pretend(
  view: UIInfo,
  type: unionSLGType,
  cfgid: number,
  isRadar = false,
): Promise<void> {
  const { ins } = VQGuildSLGDataMgr;
  // `until` hands back the array itself once it has an event in it, and the first one is taken as
  // the model.
  const [some] = await until(() => ins.events.length > 0 && ins.events);
  // Keeps the model's point and its remaining fields, and changes only what makes it another kind
  // of event.
  const event: MapEvent = { ...some, guid: "sample", type, cfgid, xiezhuName: "" };
  // The old event goes first, as both have the same point and the cell should hold one.
  ins.setEvent(some, { isRemoved: true });
  ins.setEvent(event, { isRadar });
  await FakePlaySLGMgr.ins.changeMapPosByPoint(event.point);
  // The tip is opened by the click, so the wait below ends only if the new event's kind leads to
  // the expected view.
  FakePlaySLGMgr.ins.onClickMap(event.point);
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(1500);
}
export const VQGuildWorldTip6 = onMap(() =>
  pretend(views.VQGuildWorldTip6, unionSLGType.mowu, 28, true),
);
export const VQGuildWorldTip8 = onMap(() =>
  pretend(views.VQGuildWorldTip8, unionSLGType.xiezhu, 23),
);
export const VQGuildWorldTip9 = onMap(() =>
  pretend(views.VQGuildWorldTip9, unionSLGType.ewaijiangli, 31),
);
export const VQGuildWorldTip10 = onMap(() =>
  pretend(views.VQGuildWorldTip10, unionSLGType.monster, 92),
);

/** On the next day. */
function gateTime(now: number, isOpen: boolean): number {
  // Takes the hours of the following day. For hours from 1000 to 4600 it gives 2800 when open is
  // wanted, and 5200, ten minutes after closing, when it is not.
  const { startTime, endTime } = openHours(now + SECONDS_PER_DAY);
  return isOpen ? (startTime + endTime) / 2 : endTime + 600;
}

/**
 * The hour is settled by the login, so the clock need not be moved. The step runs with the land's
 * view already open, and views shown by it come on top.
 */
const atGate = (isOpen: boolean, then = async () => {}) =>
  inGame(
    async () => {
      await until(() => VQGuildSLGDataMgr.ins.events.length > 0);
      await shown(views.VQGuildForbiddenLandView);
      await then();
    },
    { ...MEMBER, loginAt: (now) => gateTime(now, isOpen) },
  );

async function gather(): Promise<void> {
  const land = VQGuildForbiddenLandMgr.ins;
  const candidates = await until(() => land.candidates);
  // Asks at most two, one after the other: each must be among the mates before the next is chosen.
  for (const mate of candidates.slice(0, 2)) {
    land.choose(mate, false);
    await until(() => land.mates.some(({ username }) => username === mate.username));
  }
  await play(1500);
}

export const forbiddenLandAsleep = atGate(false);
export const VQGuildForbiddenLandView = atGate(true, gather);
export const VQGuildForbiddenLandMateView = atGate(true, () =>
  shown(views.VQGuildForbiddenLandMateView),
);
export const VQGuildForbiddenLandRankView = atGate(true, () =>
  shown(views.VQGuildForbiddenLandRankView),
);
/** A room of players, in its hall before him. */
export const forbiddenLandRoom = atGate(true, async () => {
  tapText("组队");
  const room = await until(() => FGUIManager.ins.getActivePanel(views.VQTeamCreateView.uiName));
  await play(900);
  tap(room.ui.m_btn_match);
  await play(900);
  // 26 seconds in two moves, after which the hall is expected to open.
  await moveServerClock(20);
  await moveServerClock(6);
  await until(() => FGUIManager.ins.getActivePanel(views.VQTeamHallView.uiName));
  await play(1500);
});
/** What the three have brought home. */
export const forbiddenLandVisited = atGate(true, async () => {
  await gather();
  tapText("敲门");
  const fight = await until(() => FGUIManager.ins.getActivePanel(views.VQCombat.uiName));
  // The button is grey at first, and the skip is tapped only when it no longer is.
  await until(() => !fight.ui.m_btn_skip.grayed);
  tapText("跳过");
  await until(() => FGUIManager.ins.getActivePanel(views.VQFightSettlementView.uiName));
  await play(2500);
});
/** Its rules, from the hollow. */
export const wormRules = inGame(async () => {
  await shown(views.VQGuildWorldBossInfoView2);
  tapText("规矩");
  await play(1500);
}, MEMBER);
