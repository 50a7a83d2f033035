/*
 * Answers a player's requests about lingbao: placing them in presets, choosing and naming presets,
 * raising slot levels and stars, composing new ones and climbing the atlas. Each handler checks
 * that the function is open, refuses what does not fit before it changes the records, and then
 * sends what has changed. Presets hold only ids, while the battle data holds the items;
 * `takePosts` rebuilds the second from the first, so it has to follow a change to the preset in
 * use or to a star.
 */
import { eCmdType } from "../../client/message/commands";
import { enumInvZ7Z8Str, FunctionOpenType } from "../../client/message/enums";
import {
  LingBaoItem,
  LingBaoOnBattleC2GS,
  LingBaoPos,
  LingBaoPreset,
  LingBaoPresetGroup,
  LingBaoPresetRenameC2GS,
  LingBaoPresetSaveC2GS,
  LingBaoSlotData,
  LingBaoSlotUpLvC2GS,
  LingBaoSynthesizeC2GS,
  LingBaoUpStarC2GS,
  LingBaoUpStarGS2C,
} from "../../client/message/game/LingBaoMsg";
import {
  composeCost,
  INSIGHT,
  insightOf,
  isPosOpen,
  levelCap,
  levelCost,
  LONGEST_PRESET_NAME,
  filledSlots,
  planLevels,
  PRESET_NAMES,
  starCost,
} from "../../client/src/module/VQLingBao/rules";
import {
  type ItemPair,
  VQCurrencyTbl,
  VQItemTbl,
  VQLingBaoLibraryTbl,
  VQLingBaoLvTbl,
  VQLingBaoPosTbl,
  VQLingBaoTbl,
} from "../../client/src/tbl";
import { stockOf } from "../../client/message/applyInventory";
import type { CommandHandler, GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, grant, pay, refreshPower, requireFunction } from "../players";
import { hasEarnedFunction } from "../players/functions";
import { Refused, refuse } from "../refuse";
import { playerState } from "../state";
import { isCleanName } from "./names";

/** The lingbao whose arrival has been told. */
const metBy = playerState("lingbao", () => ({ met: [] as number[] }));

/** Lingbao: their slots and presets, their stars, the slots' levels and the atlas. */
export function lingbao(server: GameServer): void {
  server.onWake((player) => {
    furnish(player);
    // Only books the insight: what `greet` returns is not sent here, unlike after an answer below.
    greet(player);
  });

  server.onAnswered((player) => {
    const insight = greet(player);
    if (insight) player.send(insight);
  });

  server.onRecord(LingBaoOnBattleC2GS, lingBaoOnBattle);
  server.onRecord(LingBaoPresetSaveC2GS, lingBaoPresetSave);
  server.onRecord(LingBaoPresetRenameC2GS, lingBaoPresetRename);
  server.onRecord(LingBaoSlotUpLvC2GS, lingBaoSlotUpLv);
  server.onRecord(LingBaoUpStarC2GS, lingBaoUpStar);
  server.onRecord(LingBaoSynthesizeC2GS, lingBaoSynthesize);
  server.onCommand(eCmdType.lingbaoTuJian, lingbaoTuJian);
}

const require = (player: Player) =>
  requireFunction(player, FunctionOpenType.LingBao, player.server.now);

/**
 * Position 0 takes the lingbao out, provided that the preset holds it; another position has to
 * exist, fit the lingbao's type and be open to the player. Presets not in use may be edited too,
 * without touching the battle data.
 */
function lingBaoOnBattle(player: Player, { presetId, lingbaoId, pos }: LingBaoOnBattleC2GS): void {
  require(player);
  const group = groupOf(player, presetId);
  if (player.data.bagData.getLingbaoIndex(lingbaoId) < 0) refuse(Refused.BadRequest);
  if (pos) {
    const slot = VQLingBaoPosTbl.getCfg(pos) ?? refuse(Refused.BadRequest);
    if (slot.type !== VQLingBaoTbl.getCfg(lingbaoId)?.type) refuse(Refused.BadRequest);
    if (player.data.shipGrade < slot.unlockLv) refuse(Refused.LevelTooLow);
    const { PassiveLingBaoPos } = FunctionOpenType;
    if (!isPosOpen(pos, hasEarnedFunction(player, PassiveLingBaoPos, player.server.now)))
      refuse(Refused.NotOpen);
  } else if (!group.presetArr.some((entry) => entry.lingbaoId === lingbaoId)) {
    refuse(Refused.Outdated);
  }
  place(group, lingbaoId, pos);
  player.send(group);
  if (presetId === player.data.lingbaoUserData.curPresetId) takePosts(player);
}

function lingBaoPresetSave(player: Player, { presetId }: LingBaoPresetSaveC2GS): void {
  require(player);
  // Called for its refusal alone: an unknown id stored as current would make each later
  // `takePosts` refuse.
  groupOf(player, presetId);
  player.data.lingbaoUserData.curPresetId = presetId;
  player.send(player.data.lingbaoUserData);
  takePosts(player);
}

function lingBaoPresetRename(
  player: Player,
  { presetId, presetName }: LingBaoPresetRenameC2GS,
): void {
  require(player);
  const group = groupOf(player, presetId);
  const name = presetName.trim();
  if (!name) refuse(Refused.NameEmpty);
  if (name.length > LONGEST_PRESET_NAME) refuse(Refused.NameTooLong);
  if (!isCleanName(name)) refuse(Refused.NameForbidden);
  group.presetName = name;
  player.send(group);
}

function lingBaoSlotUpLv(player: Player, { slot: pos, oneKey }: LingBaoSlotUpLvC2GS): void {
  require(player);
  const { lingbaobattleData: battle, cLv, shipGrade } = player.data;
  if (oneKey) {
    // The slot named in the request is ignored here. The plan gives target levels by position, and
    // no costs mean that no slot can rise, which `whyNone` then explains.
    const slots = filledSlots(battle, shipGrade);
    const { levels, costs } = planLevels(slots, cLv, (key) => stockOf(player.data, key));
    if (costs.length === 0) refuse(whyNone(player, slots));
    raise(player, levels, costs);
  } else {
    const slot = battle.slotArr.find((one) => one.pos === pos) ?? refuse(Refused.BadRequest);
    const cost = levelCost(slot.lv) ?? refuse(Refused.TopLevel);
    // The cap is compared with the level before the rise: with a cap of 10, level 9 may become 10,
    // and level 10 is refused.
    if (slot.lv >= levelCap(cLv)) refuse(Refused.TitleTooLow);
    raise(player, new Map([[pos, slot.lv + 1]]), cost);
  }
  refreshPower(player);
  player.send(battle);
}

function lingBaoUpStar(player: Player, { lingbaoId }: LingBaoUpStarC2GS): void {
  require(player);
  const owned =
    player.data.bagData.lingbaoArr.find(({ cfgId }) => cfgId === lingbaoId) ??
    refuse(Refused.BadRequest);
  const cost = starCost(lingbaoId, owned.starLvId) ?? refuse(Refused.TopLevel);
  const starLvId = owned.starLvId + 1;
  // The insight is that of the new star. Buying comes before the star is written, so a refusal in
  // `buy` leaves the star as it was.
  const inv = buy(player, cost, [insightOf(starLvId)]);
  owned.starLvId = starLvId;
  player.send(Object.assign(inv, { z7z8Str: enumInvZ7Z8Str.floatingText }));
  // The placed copy first: whoever hears of the star finds everything in its place.
  takePosts(player);
  player.send(LingBaoUpStarGS2C.with({ lingbaoId, starLvId }));
}

function lingBaoSynthesize(player: Player, { lingbaoId }: LingBaoSynthesizeC2GS): void {
  require(player);
  const row = VQLingBaoTbl.getCfg(lingbaoId) ?? refuse(Refused.BadRequest);
  if (player.data.bagData.getLingbaoIndex(lingbaoId) >= 0) refuse(Refused.Outdated);
  // This reward holds no insight: if the id has not been met yet, the next `greet` books it.
  player.send(buy(player, composeCost(lingbaoId), [[lingbaoId, 1]]));
  player.send(LingBaoItem.with({ cfgId: lingbaoId, starLvId: row.starLv }));
}

const lingbaoTuJian: CommandHandler<eCmdType.lingbaoTuJian> = (player, [level]) => {
  require(player);
  const { lingbaobattleData: battle } = player.data;
  // Only the very next level passes. At level 3 a request for 4 can succeed, and the same request
  // sent again is refused as outdated instead of paying twice.
  if (level !== battle.tujianLv + 1) refuse(Refused.Outdated);
  const row = VQLingBaoLibraryTbl.getCfg(level) ?? refuse(Refused.TopLevel);
  player.send(pay(player, row.cost.slice(0, 1)));
  battle.tujianLv = level;
  refreshPower(player);
  player.send(battle);
  return {};
};

/** Gives him these. They lie in the first slots of his preset, whatever the rules say: for sample players. */
export function wearLingbao(player: Player, ids: readonly number[]): void {
  // The presets have to exist before `groupOf`, and the items have to be in the bag before
  // `takePosts`, which leaves out whatever is not owned.
  furnish(player);
  const group = groupOf(player, player.data.lingbaoUserData.curPresetId);
  grant(
    player,
    ids.map((id) => [id, 1]),
  );
  for (const id of ids) {
    const slots = VQLingBaoPosTbl.getCfgByType(VQLingBaoTbl.getCfg(id)?.type ?? 0);
    const free = slots.find((slot) =>
      group.presetArr.some(({ pos, lingbaoId }) => pos === slot.id && !lingbaoId),
    );
    if (free) place(group, id, free.id);
  }
  takePosts(player);
}

/** Three presets with all their slots. */
function furnish({ data: { lingbaoUserData: user } }: Player): void {
  PRESET_NAMES.forEach((presetName, at) => {
    const presetId = at + 1;
    // A preset that is already there keeps its name and its placings, so this can run at every
    // wake.
    if (user.presetGroupArr.some((group) => group.presetId === presetId)) return;
    const presetArr = VQLingBaoPosTbl.getAllCfg().map(({ id: pos }) =>
      LingBaoPreset.with({ pos, lingbaoId: 0 }),
    );
    user.presetGroupArr.push(LingBaoPresetGroup.with({ presetId, presetName, presetArr }));
  });
}

/** Each new one brings an insight, booked here. */
function greet(player: Player) {
  const { met } = metBy(player);
  const news = player.data.bagData.lingbaoArr.filter(({ cfgId }) => !met.includes(cfgId));
  if (news.length === 0) return undefined;
  // Ids are added here and not struck off: each brings its insight once, even if it leaves the bag
  // and returns.
  met.push(...news.map(({ cfgId }) => cfgId));
  const insight = news.map(({ starLvId }) => insightOf(starLvId));
  return grant(player, insight, enumInvZ7Z8Str.floatingText);
}

function groupOf({ data }: Player, presetId: number): LingBaoPresetGroup {
  const groups = data.lingbaoUserData.presetGroupArr;
  return groups.find((group) => group.presetId === presetId) ?? refuse(Refused.BadRequest);
}

/** Whoever lies there takes the old slot, or returns to the bag. Slot 0 is the bag. */
function place({ presetArr }: LingBaoPresetGroup, lingbaoId: number, pos: number): void {
  // Example: 7 lies in slot 1 and 9 in slot 2. Placing 7 in slot 2 writes 9 into slot 1, then 7
  // into slot 2; the other order would lose the 9. A lingbao from the bag has no `from`, so it
  // simply overwrites the one it replaces.
  const from = presetArr.find((entry) => entry.lingbaoId === lingbaoId);
  const to = presetArr.find((entry) => entry.pos === pos);
  if (from) from.lingbaoId = to?.lingbaoId ?? 0;
  if (to) to.lingbaoId = lingbaoId;
}

/** The preset in use is what fights. A slot has a level from its first lingbao on. */
function takePosts(player: Player): void {
  const { lingbaobattleData: battle, lingbaoUserData: user, bagData } = player.data;
  const { presetArr } = groupOf(player, user.curPresetId);
  // Built anew each time. Empty slots hold id 0, which matches no owned item, so they are left
  // out.
  battle.lingbaoArr = presetArr.flatMap(({ pos, lingbaoId }) => {
    const owned = bagData.lingbaoArr.find(({ cfgId }) => cfgId === lingbaoId);
    return owned ? LingBaoPos.with({ pos, lingbao: owned.copyOne() }) : [];
  });
  for (const { pos } of battle.lingbaoArr) {
    // Entries are added and not removed, so a position keeps its level when its lingbao is swapped
    // or another preset is chosen.
    if (!battle.slotArr.some((slot) => slot.pos === pos))
      battle.slotArr.push(LingBaoSlotData.with({ pos, lv: 0 }));
  }
  refreshPower(player);
  player.send(battle);
}

function raise(
  player: Player,
  levels: ReadonlyMap<number, number>,
  costs: readonly ItemPair[],
): void {
  const slots = player.data.lingbaobattleData.slotArr;
  let insight = 0;
  for (const { pos, lv } of slots) {
    // Adds up the insight of every level passed: from 3 to 5 it counts levels 4 and 5. For a slot
    // without a target the loop does not run.
    for (let level = lv + 1; level <= (levels.get(pos) ?? lv); level++)
      insight += VQLingBaoLvTbl.getCfgByLv(level)?.libraryExp ?? 0;
  }
  const inv = buy(player, costs, [[INSIGHT, insight]]);
  // Comes after the sum, which needs the old levels, and after the purchase, so that a refusal
  // there raises nothing.
  for (const slot of slots) slot.lv = levels.get(slot.pos) ?? slot.lv;
  player.send(Object.assign(inv, { z7z8Str: enumInvZ7Z8Str.floatingText }));
}

function whyNone({ data }: Player, slots: readonly LingBaoSlotData[]): Refused | string {
  if (slots.length === 0) return "先给灵宝安排个位置";
  // `every` is true for an empty list, so the check for no slots has to come first.
  if (slots.every(({ lv }) => !levelCost(lv))) return Refused.TopLevel;
  const due = slots.filter(({ lv }) => lv < levelCap(data.cLv));
  if (due.length === 0) return Refused.TitleTooLow;
  // The lowest slot is the cheapest.
  const [lowest] = due.sort((one, other) => one.lv - other.lv);
  // The first cost entry that the stock does not cover gives its name to the message; its key is
  // looked up among the currencies first, then among the items.
  const missing = levelCost(lowest.lv)?.find(([key, count]) => stockOf(data, key) < count);
  const row =
    missing && (VQCurrencyTbl.getCfgByKey(missing[0]) ?? VQItemTbl.getCfg(Number(missing[0])));
  return row ? `${row.name}不足` : Refused.TooFewItems;
}
