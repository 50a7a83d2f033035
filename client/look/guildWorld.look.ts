/*
 * Plays the guild's world map: the way in, armies on the march, tips over tapped places, and
 * panels opened on top. The scenes share one path, in which toMap presses the button once the
 * loading page is gone and a wait for FakePlaySLGMgr's running follows, since moving, scaling or
 * tapping the map needs it to run. march, onMap and over build on that path. Where the server
 * would not bring a state about by itself, a scene writes it into the managers and then sends the
 * event that tells the views.
 */
import { tapText } from "../../engine";
import {
  CustomIndexEm,
  CustomKey,
  enumStatus,
  eUnionWonderType,
  FakeSLGMsgHandleTypeEm,
  unionSLGType,
} from "../message/enums";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { OneMailData } from "../message/game/MailMsg";
import { slgFightReport } from "../message/vq/unionWorld";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../src/manager/FGUI";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { SLGArmyMgr } from "../src/module/VQGuildWorld/mgr/SLGArmyMgr";
import { VQGuildFightInfoMgr } from "../src/module/VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { type Rally, VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { distanceBetween } from "../src/module/VQGuildWorld/rules/grid";
import { VQGuildWonderMgr } from "../src/module/VQGuildWonder/VQGuildWonderMgr";
import { VQTeamCtrl } from "../src/module/VQTeam/VQTeamCtrl";
import { VQTeamInvitationLetter } from "../src/module/VQTeam/VQTeamData";
import { VQMailTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true };

/** The page's button, once nothing lies over it. */
const toMap = async () => {
  await until(() => !FGUIManager.ins.getPanel(UINameConst.VQExploreLoadingView.uiName));
  tapText("探宝团");
};

/** The way in, to the own tent. */
export const VQGuildWorldView = inGame(async () => {
  await toMap();
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName));
  await until(() => FakePlaySLGMgr.ins.running);
  await play(2500);
}, MEMBER);

/** Sends armies to the nearest monsters; gives all of these. */
async function march(armies: number) {
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  await play(1000);
  const { events } = VQGuildSLGDataMgr.ins;
  // Without a tent of his own, distances are measured from point 0.
  const camp = VQGuildSLGDataMgr.ins.selfCampData?.point ?? 0;
  // filter gives a new array, so sorting it leaves the manager's own list in its order.
  const near = events
    .filter(({ type, isDie }) => type === unionSLGType.monster && !isDie)
    .sort((a, b) => distanceBetween(camp, a.point) - distanceBetween(camp, b.point));
  // With fewer monsters than armies, slice simply yields fewer. The pause sets the departures
  // apart, so the armies do not walk as one.
  for (const { guid } of near.slice(0, armies)) {
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(guid);
    await play(300);
  }
  // Gives back also those that no army was sent to; guildMapBusy uses the first and the last of
  // them.
  return near;
}

/** From as far as one can see, with armies on their way; then a fling over the country. */
export const guildMarches = inGame(async () => {
  await march(3);
  FakePlaySLGMgr.ins.beginMapScale(0.6, 0.4);
  await play(4000);
  await film(6, 400);
}, MEMBER);

/** All that comes and goes, at once. */
export const guildMapBusy = inGame(async () => {
  const near = await march(4);
  VQGuildWonderMgr.ins.unionWonderBuild(eUnionWonderType.jiaoban);
  for (let i = 0; i < 8; i++) {
    tapText("探查");
    await play(700);
  }
  // The farthest monster. Of ten, say, the four armies go to places 0 to 3 and this is place 9, so
  // the shared mark falls on one without a march.
  const far = near.at(-1)!;
  VQGuildSLGDataMgr.ins.setEvent({ ...far, sharedAt: far.time });
  const letter = Object.assign(new VQTeamInvitationLetter(), { time: ServerTime.serverTime });
  // The letter has to be in the data before the event, which carries nothing itself and only says
  // that the letters have changed.
  VQTeamCtrl.data.invitationLetter.set("room", letter);
  E.ins.event(EventName.VQ_TEAM_INVITE_LETTER_CHANGED);
  // The nearest monster, already a target of march, becomes the rally's target too. Its fields are
  // renamed to the spelling a rally uses, guid to tagGuid and cfgid to cfgID.
  const [{ guid: tagGuid, cfgid: cfgID, type }] = near;
  const rally = { tagGuid, cfgID, type, massUsername: DC.selfVo.username } as Rally;
  E.ins.event(EventName.VQ_SLG_MASS_CHANGE, [FakeSLGMsgHandleTypeEm.Change, rally, true]);
  const fight = { type: 1, title: "主线塔", subTitle: "第 12 层", progress: 0.6, state: 0 };
  E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, fight);
  await play(2500);
}, MEMBER);

/** Where the country ends. */
export const guildBorder = inGame(async () => {
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  // With rows of 80 points counted from 1, 80 * 79 + 1 = 6321 is the first point of the 80th row.
  await FakePlaySLGMgr.ins.changeMapPosByPoint(80 * 79 + 1);
  FakePlaySLGMgr.ins.beginMapScale(0.6);
  await play(2500);
}, MEMBER);

/**
 * Moves the map to a point and taps it there. The point is a function because the data it reads is
 * not yet there when this module loads; it is asked twice, for the move and for the tap.
 */
const onMap = (point: () => number, then = async () => {}) =>
  inGame(async () => {
    await toMap();
    await until(() => FakePlaySLGMgr.ins.running);
    await play(800);
    await FakePlaySLGMgr.ins.changeMapPosByPoint(point());
    FakePlaySLGMgr.ins.onClickMap(point());
    await play(1500);
    await then();
  }, MEMBER);
/**
 * Falls back to point 1 if no event of the kind exists, so the scene still plays and taps an
 * ordinary place.
 */
const eventOf = (kind: unionSLGType) =>
  VQGuildSLGDataMgr.ins.events.find(({ type }) => type === kind)?.point ?? 1;

/** Somebody else's tent. */
export const VQGuildWorldTip1 = onMap(
  () =>
    Object.values(
      VQGuildSLGDataMgr.ins._unionCampsiteDataMap[VQGuildSLGDataMgr.ins.curGuildId] ?? {},
    ).find(({ username }) => username !== DC.selfVo.username)?.point ?? 1,
);
export const VQGuildWorldTip5 = onMap(() => VQGuildSLGDataMgr.ins.selfCampData?.point ?? 1);
export const VQGuildWorldTip2 = onMap(() => eventOf(unionSLGType.monster));
/** One that several have to call. */
export const greatOneTip = onMap(() => eventOf(unionSLGType.jijie));

/** Searched for and found. */
export const VQGuildWorldTip4 = inGame(async () => {
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  await play(800);
  // Looked up anew at each call, since a search can add to the map. The loop below ends at two
  // finds or after six taps, whichever comes first.
  const finds = () => Object.values(VQGuildSLGDataMgr.ins._radarEventMap);
  // Some of what it hears is for the whole guild.
  for (let i = 0; i < 6 && finds().length < 2; i++) {
    tapText("探查");
    await play(700);
  }
  const [found] = finds();
  await play(600);
  // The find may lie outside the visible part, so the map goes there before the tap.
  await FakePlaySLGMgr.ins.changeMapPosByPoint(found.point);
  FakePlaySLGMgr.ins.onClickMap(found.point);
  await play(1500);
}, MEMBER);

export const VQGuildWorldModuleView = inGame(async () => {
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  await play(800);
  tapText("去处");
  await play(1500);
}, MEMBER);

/**
 * Opens a panel over the running map. args is called only then, so it may read game data that does
 * not exist at load time.
 */
const over = <A>(view: UIInfo, args: () => A) =>
  inGame(async () => {
    await toMap();
    await until(() => FakePlaySLGMgr.ins.running);
    await play(800);
    FGUIManager.ins.createOrOpenPanel2(view, { args: args(), isCloseOther: false } as object);
    await play(1500);
  }, MEMBER);
export const VQGuildWorldRaderUp = over(UINameConst.VQGuildWorldRaderUp, () => [undefined, 1, 2]);
export const VQGuildWorldFuncHotView = over(UINameConst.VQGuildWorldFuncHotView, () => [5]);
/** Far off the screen: a monster that a mate has shared, and a reward that lies ready for all. */
export const guildShares = inGame(async () => {
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  await play(800);
  const { ins } = VQGuildSLGDataMgr;
  // time is taken out because it is needed three times: as the event's own time, as its sharedAt
  // and as the time of the report.
  const { time, ...monster } = ins.events.find(({ type }) => type === unionSLGType.monster)!;
  ins.setEvent({ ...monster, time, sharedAt: time });
  // Spreading a new report fills in the defaults, and the fields named after it win over them.
  const report = { ...new slgFightReport(), guid: "1", eventGuid: "gone", time, isPrivate: true };
  const { ewaijiangli } = unionSLGType;
  // 80 * 12 + 70 = 1030, the 70th place in the 13th row of 80. invStr is text that gets parsed, so
  // even a reward without goods needs a valid itemArr.
  Object.assign(report, { type: ewaijiangli, point: 80 * 12 + 70, invStr: '{"itemArr":[]}' });
  // Added to the list before the event, so a view that reads the list and one that reads the
  // event's argument find the same report.
  VQGuildFightInfoMgr.ins.fightInfos.push(report);
  E.ins.event(EventName.VQ_GUILD_FIGHT_INFOS_ADD, [[report]]);
  await play(500);
  await film(2, 100);
  await FakePlaySLGMgr.ins.changeMapPosByPoint(monster.point);
  await play(1500);
}, MEMBER);

/** The guild has just reached a new level. */
export const VQGuildLvupView = inGame(async () => {
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  const mail = Object.assign(new OneMailData(), {
    ...{ mailId: "1", mailCfgId: 6, isGetBonus: enumStatus.kelingqu },
    content: VQMailTbl.getCfg(6)?.text ?? "",
    bonus: new InventoryAddGS2C().addItem(232, 40).addItem(201, 3),
  });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildLvupView, {
    ...{ args: mail, isCloseOther: false },
  });
  await play(3500);
  // Sent with the very mail the panel was given, and only after the panel has had time to play its
  // opening.
  E.ins.event(EventName.LOOK_MAIL, mail);
  await play(300);
}, MEMBER);
export const VQGuildWorldTakeReward = over(UINameConst.VQGuildWorldTakeReward, () => [
  { itemArr: [{ id: 232, num: 20 }], currencyArr: [{ key: "GOLD", val: 15 }] },
  "1",
]);
export const VQGuildWorldCreatView = over(UINameConst.VQGuildWorldCreatView, () => undefined);
/** A new member is led over the map. */
export const guildGuide = inGame(async () => {
  // Emptied before the map opens, so the guide finds no step done and starts from the first.
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.guildGuideSteps, {});
  await toMap();
  await until(() => FakePlaySLGMgr.ins.running);
  await play(3000);
}, MEMBER);
