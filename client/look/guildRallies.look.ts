/*
 * Shows the guild's rallies and fight reports with data that is partly the game's own and partly
 * written over it. showing waits for the map's events, calls a function that prepares the state,
 * and gives its result to the view as arguments. rally starts a real rally and fills in its
 * members; reports replaces the manager's list with three fights, which the content views pick by
 * their guid. One scene instead computes a whole fight with the combat logic.
 */
import { slgMonsterType, unionSLGType } from "../message/enums";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import {
  Arena,
  IDAllocator,
  isCombatOver,
  nextTurn,
  pushStatistic,
  TurnInput,
} from "../src/module/combat/logic";
import {
  createCombatOf,
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../src/module/combat/world";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import { SLGMassMgr } from "../src/module/VQGuildWorld/mgr/SLGMassMgr";
import { VQGuildFightInfoMgr } from "../src/module/VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildWorldMonsterTbl } from "../src/tbl";
import { inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true };
const views = UINameConst;

/**
 * Finds the first event of the kind. The result is asserted, so the events must be loaded and one
 * of that kind must be among them.
 */
const event = (kind: unionSLGType) =>
  VQGuildSLGDataMgr.ins.events.find(({ type }) => type === kind)!;

/**
 * `args` is called inside the game, after the events are there, and may be async. Whatever it
 * returns is passed on as it is: rally gives the rally itself, a report scene a guid.
 */
const showing = (view: UIInfo, args: () => unknown = () => undefined) =>
  inGame(async () => {
    await until(() => VQGuildSLGDataMgr.ins.events.length > 0);
    const given = await args();
    FGUIManager.ins.createOrOpenPanel2(view, { args: given });
    await until(() => FGUIManager.ins.getActivePanel(view.uiName));
    await play(1200);
  }, MEMBER);

/** The player's own rally, with one who has come and one who has been asked. */
async function rally() {
  SLGMassMgr.ins.sendUnionSLGMassRequire(event(unionSLGType.jijie).guid, 2);
  // The request gives no rally back, so it is awaited in the manager before anything is written on
  // it.
  const own = await until(() => SLGMassMgr.ins.getSelfMassInfo());
  // Needs two members at least, for the names are read without a check.
  const [first, second] = VQGuildMgr.ins.guildAllMemberInfo ?? [];
  own.joinUsernames = [first.username];
  own.applyList = [second.username];
  return own;
}

/** Reports of a won fight, of a lost one, and of a rally. */
async function reports() {
  const { guid, point, type, cfgid } = event(unionSLGType.monster);
  const great = event(unionSLGType.jijie);
  const usernames = (VQGuildMgr.ins.guildAllMemberInfo ?? []).map(({ username }) => username);
  const own = VQGuildMgr.ins.selfUserData?.username ?? "";
  const common = { eventGuid: guid, point, type, cfgID: cfgid, isPrivate: false, isGet: 0 };
  const goods =
    '{"itemArr":[{"id":232,"num":4},{"id":634,"num":1}],"currencyArr":[{"key":"GOLD","val":5}]}';
  // Borrowed from an event on the map, so that the three reports share a time that the game itself
  // gave.
  const time = VQGuildSLGDataMgr.ins.events[0].time;
  // The defaults in the `map` below come first and a report's own fields win: the third keeps
  // mowuId 23, the others get 0. The order matters too, as the pig's scene changes the third by
  // its index.
  VQGuildFightInfoMgr.ins.fightInfos = [
    { ...common, guid: "1", isWin: false, time, usernames: [own], damages: [8000] },
    {
      ...common,
      guid: "2",
      isWin: true,
      time,
      usernames: [own],
      damages: [8000],
      isGet: 1,
      invStr: goods,
    },
    {
      ...{
        ...common,
        guid: "3",
        type: great.type,
        cfgID: great.cfgid,
        mowuId: 23,
        isWin: true,
        time,
      },
      ...{
        usernames: [own, ...usernames.slice(0, 2)],
        damages: [21000, 14000, 9000],
        invStr: goods,
      },
    },
  ].map((one) => ({ mowuId: 0, invStr: "", invStr1: "", fightGuid: "6.1", ...one })) as never;
}

export const VQGuildWorldInfoView = showing(views.VQGuildWorldInfoView, reports);
export const VQGuildWorldInfoContentView4 = showing(
  views.VQGuildWorldInfoContentView4,
  async () => {
    await reports();
    // The guid of the rally's report, set just before by reports().
    return "3";
  },
);
/** A fight of the player against a monster of the map, computed here. */
export const VQGuildWorldInfoContentView1 = showing(views.VQGuildWorldInfoContentView1, () => {
  // One allocator serves both sides, so that a monster and the player never get the same id.
  const ids = new IDAllocator();
  const blue = makePlayerInitParams(ids, DC.selfVo);
  const red = makeMonstersInitParamsFromGroup(ids, VQGuildWorldMonsterTbl.getCfg(1)!.monstergroup);
  const combat = createCombatOf(red, blue, 7);
  const arena = new Arena();
  // Plays the fight to its end with automatic casts and without drawing anything. The statistics
  // are taken after the loop and therefore cover the whole fight.
  while (!isCombatOver(combat)) nextTurn(arena, combat, TurnInput.AutoCast);
  // The player's side is a single set of parameters and is wrapped in a list; the monsters'
  // already is one.
  return { turns: [], blueUnits: [blue], redUnits: red, statistics: [pushStatistic(combat)] };
});
/** The player's own rally opens over it; here it is closed again. */
export const VQGuildWorldTeamView2 = inGame(async () => {
  await until(() => VQGuildSLGDataMgr.ins.events.length > 0);
  await rally();
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldTeamView2);
  // Must be waited for: closing it before it has opened would leave it lying over the list.
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTeamInfo.uiName));
  await play(800);
  FGUIManager.ins.closePanel(views.VQGuildWorldTeamInfo.uiName);
  await play(800);
}, MEMBER);
/** A mate wants to join his rally while he is elsewhere. */
export const rallyLetters = inGame(async () => {
  await until(() => VQGuildSLGDataMgr.ins.events.length > 0);
  await rally();
  // The asking mate is already in applyList when this goes out, put there by rally().
  E.ins.event(EventName.VQ_SLG_MASS_APPLY_CHANGE);
  await play(1500);
}, MEMBER);
export const VQGuildWorldTeamView = showing(views.VQGuildWorldTeamView, rally);
/**
 * Only the third argument is filled, with the event that the rally would be for.
 */
export const VQGuildWorldTeamCreate = showing(views.VQGuildWorldTeamCreate, () => [
  undefined,
  undefined,
  event(unionSLGType.jijie),
]);
export const VQGuildWorldTeamInfo = showing(views.VQGuildWorldTeamInfo, rally);
/**
 * This view takes a list of rallies, here with one in it, where the info view above takes the
 * rally bare.
 */
export const VQGuildWorldTeamList = showing(views.VQGuildWorldTeamList, async () => [
  await rally(),
]);
export const VQGuildWorldMassInviteListView = showing(
  views.VQGuildWorldMassInviteListView,
  async () => {
    await rally();
    return [1];
  },
);
export const VQGuildWorldInfoContentView2 = showing(
  views.VQGuildWorldInfoContentView2,
  async () => {
    await reports();
    // The guid of the lost fight, which has no goods.
    return "1";
  },
);
/** A pig that was patted hard. */
export const VQGuildWorldInfoContentView3 = showing(
  views.VQGuildWorldInfoContentView3,
  async () => {
    await reports();
    const pig = VQGuildWorldMonsterTbl.getAllCfg().find(
      ({ type }) => type === slgMonsterType.goldenPig,
    );
    // Index 2 is the report with guid "3", the one the view is then opened for. Its three damages
    // give way to a single one of 31000, while its goods stay.
    Object.assign(VQGuildFightInfoMgr.ins.fightInfos[2], { mowuId: pig?.id, damages: [31000] });
    return "3";
  },
);
