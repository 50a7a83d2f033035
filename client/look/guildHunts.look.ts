/** The mirage and the ruins of the guild's world. */
import { tapText } from "../../engine";
import { FakeSLGFixedGridCFGIdEm } from "../message/enums";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { GetRewardMgr } from "../src/module/VQGetReward/GetRewardMgr";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import { isLootable, isRuin } from "../src/module/VQGuildRuinHunt/rules";
import { VQGuildRuinHuntMgr } from "../src/module/VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { SLGArmyMgr } from "../src/module/VQGuildWorld/mgr/SLGArmyMgr";
import { VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, until } from "./scene";

const morningIn = (days: number) => (now: number) =>
  dayStart(now) + days * SECONDS_PER_DAY + 11 * SECONDS_PER_HOUR;
const MEMBER = { cLv: 18, shipGrade: 40, inGuild: true };
/** On the first day of the mirage. */
const TRAVELLER = { ...MEMBER, loginAt: morningIn(4) };
/** With a country of his own, where nobody else's ruins stand. */
const LEADER = { cLv: 18, shipGrade: 40, guildLevel: 5, loginAt: morningIn(12) };
const views = UINameConst;

/** That hour of his day. */
async function moveOn(hour: number): Promise<void> {
  const now = ServerTime.serverTime;
  const time = dayStart(now) + hour * SECONDS_PER_HOUR;
  await moveServerClock(time - now);
  await until(() => ServerTime.serverTime >= time);
  await play(800);
}

const opened = async (view: UIInfo, args?: unknown) => {
  FGUIManager.ins.createOrOpenPanel2(view, { args: args as never, isCloseOther: false });
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(1500);
};

async function enterMap(): Promise<void> {
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await until(() => !FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName));
  await play(500);
  for (const view of [views.VQGuildLvupView, views.VQGuildGVGPreView])
    FGUIManager.ins.closePanel(view.uiName);
  await play(300);
}

/** From the map to the cloud road, with cars under way. */
export const VQGuildMirageView2 = inGame(async () => {
  await moveOn(12.1);
  await enterMap();
  tapText("蜃楼");
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuildMirageView2.uiName));
  await play(2500);
}, TRAVELLER);

/** The pier, to which one comes over the map. */
export const VQGuildMirageView = inGame(async () => {
  await moveOn(17);
  await opened(views.VQGuildMirageView);
}, TRAVELLER);

export const VQGuildMirageApplyView = inGame(async () => {
  await moveOn(12.1);
  await opened(views.VQGuildMirageApplyView, 1);
  tapText("上车");
  await play(1500);
}, TRAVELLER);

/** The light runs round to what is in the day's box. */
export const mirageBox = inGame(async () => {
  await moveOn(13.6);
  await opened(views.VQGuildMirageBoxRewardView);
  tapText("开一只");
  await until("就它了");
  await play(500);
  tapText("就它了");
  await film(8, 600);
}, TRAVELLER);

export const VQGuildMirageGetRewardView = inGame(async () => {
  const inv = { itemArr: [{ id: 2609, num: 1 }], currencyArr: [{ key: "GOLD", val: 60 }] };
  await opened(views.VQGuildMirageGetRewardView, GetRewardMgr.parseVQData(inv));
});

/** They come to the map once a minute. */
const ruinsCome = () => moveServerClock(60);

/** The court, with ruins that wait, one that is being cleared, and what the mates have. */
export const VQGuildRuinHuntView = inGame(async () => {
  await moveOn(12.5);
  await enterMap();
  await ruinsCome();
  await until(() => VQGuildRuinHuntMgr.ins.ownRuins.length > 1);
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(VQGuildRuinHuntMgr.ins.ownRuins[0].guid);
  await play(800);
  await opened(views.VQGuildRuinHuntView);
}, LEADER);

const tip = (then: () => Promise<unknown>, player: GameOptions = LEADER) =>
  inGame(async () => {
    await moveOn(12.5);
    await enterMap();
    await then();
    await play(1800);
  }, player);
const own = async () => {
  await ruinsCome();
  return until(() => VQGuildRuinHuntMgr.ins.ownRuins.at(0));
};

export const VQGuildRuinHuntTip1 = tip(async () => {
  VQGuildRuinHuntMgr.ins.goTo((await own()).guid);
});

/** He sends a team out for it. */
export const VQGuildRuinHuntTip3 = tip(async () => {
  const { guid } = await own();
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(guid);
  await until(() => VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(guid));
  await moveServerClock(90);
  await play(1200);
  VQGuildRuinHuntMgr.ins.goTo(guid);
});

/** It is done, and fetched. */
export const VQGuildRuinHuntTip2 = tip(async () => {
  const { guid } = await own();
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(guid);
  await play(500);
  await moveServerClock(5 * SECONDS_PER_HOUR);
  await until(() => VQGuildRuinHuntMgr.ins.ownRuins.some(({ isOver }) => isOver));
  VQGuildRuinHuntMgr.ins.goTo(guid);
});

/** Into the country of another guild. */
async function visit(): Promise<string> {
  VQGuildMgr.ins.getAllGuild(0);
  const guilds = await until(() => VQGuildMgr.ins.allGuildRuinList);
  const { fId } = guilds.find(({ canStealCount }) => canStealCount > 0)!;
  VQGuildRuinHuntMgr.ins.visit(fId);
  await until(() => VQGuildSLGDataMgr.ins.curGuildId === fId && FakePlaySLGMgr.ins.running);
  await play(1500);
  return fId;
}

/** Another guild's, of which he takes a little. */
export const VQGuildRuinHuntTip4 = tip(async () => {
  const guildId = await visit();
  const ruin = VQGuildSLGDataMgr.ins.events.find((event) => isRuin(event) && isLootable(event))!;
  VQGuildRuinHuntMgr.ins.goTo(ruin.guid, guildId);
});

/** Its hall, which is only for its own. */
export const VQGuildWorldTip3 = tip(async () => {
  await visit();
  const hall = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Castle);
  await FakePlaySLGMgr.ins.changeMapPosByPoint(hall);
  FakePlaySLGMgr.ins.onClickMap(hall);
});

export const VQGuildRuinHuntGetRewardView = inGame(async () => {
  const mates = VQGuildSLGDataMgr.ins.getCurGuildUnionUserDatas().map(({ username }) => username);
  const inv = { itemArr: [{ id: 232, num: 2 }], currencyArr: [{ key: "MONEY", val: 460 }] };
  const args = [1, GetRewardMgr.parseVQData(inv), "", mates.slice(1, 3), "", 5];
  await opened(views.VQGuildRuinHuntGetRewardView, args);
}, MEMBER);
