/*
 * Lets players win partners and raise their affinity, stars and stories, and gives residents
 * partners to match their level. Everything lives in `flData.dic`, one record per partner, and the
 * commands change those records in place. What partners add to the player's power is worked out
 * from the whole dictionary, so a new partner, a new level or a new star must be followed by a
 * recalculation, pets included. Each command answers with the partner it touched and the change to
 * the bag.
 */
import { eCmdType, type InventoryText, toJson } from "../../../client/message/commands";
import {
  FunctionOpenType,
  GrowthLine,
  LedgerAction,
  ServerCounter,
} from "../../../client/message/enums";
import { OneAchievement } from "../../../client/message/game/AchievementMsg";
import { OneFLData } from "../../../client/message/vq/VQPartnerMsg";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  comesUnasked,
  nextLevelOf,
  presentExp,
} from "../../../client/src/module/VQFriendship/rules";
import { afterGain, partnersProps } from "../../../client/src/module/VQFriendship/rules/growth";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import {
  type ItemPair,
  VQFriendshipItemTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipStarTbl,
  VQFriendshipStoryTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, hasEarnedFunction, pay, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { listIn, wholeNumber } from "../../requests";
import { onGrowth } from "../../residents/growth";
import { refreshPets } from "../pets/herd";

/**
 * The most of one present in a single entry; entries for the same item are added up only
 * afterwards.
 */
const MOST_PRESENTS = 9999;
/** By level. */
const RESIDENTS = { partnerEvery: 25, affinityEvery: 15 };

/** Partners are won, and grow fond of the player by what he gives them. */
export function friendship(server: GameServer): void {
  onGrowth(server, growFond);
  server.onWake((player) => void welcome(player, server.now));
  server.onAnswered((player) => {
    if (welcome(player, server.now)) sync(player, "flData");
  });

  server.onCommand(eCmdType.friendshipLedger, (player, [action, id], [gifts]) => {
    requireFunction(player, FunctionOpenType.Partner, server.now);
    // Looks the handler up by action; an action without one gives undefined and is refused.
    const act = {
      [LedgerAction.Unlock]: unlock,
      [LedgerAction.Give]: give,
      [LedgerAction.Story]: claimStory,
      [LedgerAction.Star]: raiseStar,
    }[action];
    if (!act) refuse(Refused.BadRequest);
    // The id names a partner, except for `claimStory`, where it names a story. Only `give` reads
    // the third argument.
    const { partner, inv } = act(player, wholeNumber(id, 1), gifts);
    return { numbers: [action, id], texts: [toJson(partner), inv] };
  });
}

interface Outcome {
  partner: OneFLData;
  inv: InventoryText;
}

/** Whoever asks for nothing comes with the function. Whether anybody has come. */
function welcome(player: Player, now: number): boolean {
  const { dic } = player.data.flData;
  // Partners already held are left out, so this can run after every answer and mostly ends at the
  // next line.
  const free = VQFriendshipLedgerTbl.getAllCfg().filter((row) => comesUnasked(row) && !dic[row.id]);
  if (free.length === 0 || !hasEarnedFunction(player, FunctionOpenType.Partner, now)) return false;
  for (const { id } of free) join(player, id);
  // Once after all have joined, since the sum covers every partner anyway.
  refreshPartnerPower(player);
  return true;
}

/** As fond of a resident as of a player of his level. */
function growFond(resident: Player): void {
  const { server, data } = resident;
  if (!hasEarnedFunction(resident, FunctionOpenType.Partner, server.now)) return;
  const { partnerEvery, affinityEvery } = RESIDENTS;
  const rows = VQFriendshipLedgerTbl.getAllCfg();
  // At a `shipGrade` of 60 he gets the number of those who come unasked plus two, taken from the
  // front of the table.
  const count = rows.filter(comesUnasked).length + Math.floor(data.shipGrade / partnerEvery);
  // The same grade of 60 gives an affinity of 1 + 4 = 5.
  const affinity = 1 + Math.floor(data.shipGrade / affinityEvery);
  for (const { id } of rows.slice(0, count)) {
    const partner = data.flData.dic[id] ?? join(resident, id);
    // Affinity only rises here: a partner already above the mark keeps his level, and one without
    // a next level stops short of it.
    while (partner.lv < affinity && nextLevelOf(id, partner.lv)) partner.lv++;
  }
  refreshPartnerPower(resident);
}

/**
 * Writes over any record under that id, so callers make sure that there is none. It leaves the
 * power alone; callers refresh it afterwards.
 */
const join = ({ data }: Player, cfgId: number): OneFLData =>
  (data.flData.dic[cfgId] = OneFLData.with({ cfgId, lv: 1 }));

function unlock(player: Player, id: number): Outcome {
  const row = VQFriendshipLedgerTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  // Checked before paying: joining twice would cost the items again and throw away the partner's
  // progress.
  if (player.data.flData.dic[id]) refuse(Refused.AlreadyClaimed);
  const inv = pay(player, row.item);
  const partner = join(player, id);
  refreshPartnerPower(player);
  return { partner, inv: toJson(inv) };
}

function give(player: Player, id: number, text: unknown): Outcome {
  const partner = partnerOf(player, id);
  const gifts = presentsIn(text);
  // Presents to a partner at the top are refused before they are paid for, as they could raise
  // nothing.
  if (!nextLevelOf(id, partner.lv)) refuse(Refused.TopLevel);
  const inv = pay(player, gifts);
  const before = partner.lv;
  // Copied onto the existing record, since the dictionary and the answer both hold that same
  // object.
  Object.assign(partner, afterGain(partner, presentExp(id, gifts)));
  // Experience alone does not start a recalculation, only a level gained by it.
  if (partner.lv > before) refreshPartnerPower(player);
  countPresents(
    player,
    id,
    gifts.reduce((sum, [, number]) => sum + number, 0),
  );
  return { partner, inv: toJson(inv) };
}

function claimStory(player: Player, id: number): Outcome {
  const story = VQFriendshipStoryTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  // The partner follows from the story's row, so the client cannot pair a story with someone else.
  const partner = partnerOf(player, story.npc_id);
  // Stories are noted by level, and each can be claimed once the affinity has reached that level.
  if (partner.storyLvArr.includes(story.level)) refuse(Refused.AlreadyClaimed);
  if (partner.lv < story.level) refuse(Refused.ConditionUnmet);
  partner.storyLvArr.push(story.level);
  return { partner, inv: toJson(grant(player, story.reward)) };
}

function raiseStar(player: Player, id: number): Outcome {
  const partner = partnerOf(player, id);
  const next = VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, partner.star + 1);
  // Looks up the star above the present one. No such row, or one without a price, means that he is
  // at the top.
  if (!next?.up_item) refuse(Refused.TopLevel);
  const inv = pay(player, next.up_item);
  partner.star++;
  setLineProps(GrowthLine.Partner, player.data, partnersProps(player.data.flData.dic));
  refreshPets(player); // his skill goes with the pet that he assists
  return { partner, inv: toJson(inv) };
}

const partnerOf = ({ data }: Player, id: number): OneFLData =>
  data.flData.dic[id] ?? refuse(Refused.ConditionUnmet);

/** An entry of 0 is one that the player has thought better of. */
function presentsIn(text: unknown): ItemPair[] {
  // Anything but a string is handed on as undefined. Entries are then read as pairs of a present's
  // row id and a number.
  const pairs = listIn(typeof text === "string" ? text : undefined).map((entry): ItemPair => {
    const [item, number] = Array.isArray(entry) ? (entry as unknown[]) : [];
    const row = VQFriendshipItemTbl.getCfg(wholeNumber(item, 1)) ?? refuse(Refused.BadRequest);
    // The bag knows the present by `item_id`, so the row id sent by the client is exchanged here.
    return [row.item_id, wholeNumber(number, 0, MOST_PRESENTS)];
  });
  // Entries of 0 are checked like the rest and then dropped. Two entries of 3 and 4 for one item
  // become a single 7, and a list with nothing left is refused.
  const gifts = mergePairs(pairs.filter(([, number]) => number > 0));
  return gifts.length > 0 ? gifts : refuse(Refused.BadRequest);
}

/** Some goals ask for the presents of one partner. */
function countPresents(player: Player, id: number, number: number): void {
  const { achieveData } = player.data;
  // The counter is kept under the partner's id as well; the record is made with his first present.
  let own = achieveData.getType1One(ServerCounter.PartnerGifts, id)?.[0];
  if (!own) {
    own = OneAchievement.with({ st_param1: OneAchievement.keyOf(ServerCounter.PartnerGifts, id) });
    achieveData.type1Arr.push(own);
  }
  own.val += number;
  player.send(own);
  // The same number also goes to the total over all partners, so both must be raised together.
  count(player, ServerCounter.PartnerGifts, number);
}

/**
 * Sets the partners' share anew from all records instead of adding to it, so calling it again does
 * no harm.
 */
function refreshPartnerPower(player: Player): void {
  setLineProps(GrowthLine.Partner, player.data, partnersProps(player.data.flData.dic));
  refreshPets(player);
}
