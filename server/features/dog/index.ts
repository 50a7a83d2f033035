/*
 * Answers the client's commands about the dog: moving in, feeding, closeness, events, diary,
 * wheel, gift box, strokes, ornaments and furniture. A handler fetches the dog, checks the request
 * against his present state, changes him in place, and replies with him or with what was gained,
 * as JSON. Commands with several actions look up a function by the action's number and refuse an
 * unknown one. Checks stand before payment and grants, so that a refused request costs nothing.
 * Whatever alters closeness level, owned furniture, splendour or worn ornaments must end in
 * refreshDogPower, since the player's power is summed from these.
 */
import { eCmdType, type InventoryText, toJson } from "../../../client/message/commands";
import {
  DogDiaryAction,
  DogEventEm,
  DogFoodAction,
  DogHomeAction,
  DogInitAction,
  DogIntimacyAction,
  DogWheelAction,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import type { VQ_PartnerData } from "../../../client/message/vq/VQPartnerMsg";
import { contentOf } from "../../../client/src/module/VQAdventure/rules";
import {
  canLevelUp,
  canRaiseSplendour,
  dogSettings,
  dueFeedGift,
  furnitureAt,
  furnitureBar,
  isBoxDue,
  isDead,
  isIll,
  mostToFeed,
  MULTI_DRAW,
  nextSplendour,
} from "../../../client/src/module/VQDogHouse/rules";
import {
  type ItemPair,
  VQAdventureTbl,
  VQFriendshipLedgerTbl,
  VQPartnerInteractActiveTbl,
  VQPartnerInteractDiaryTbl,
  VQPartnerInteractFurnitureTbl,
  VQPartnerInteractIntimacyTbl,
  VQPartnerOrnamentTbl,
  VQPartnerSettingTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { count, grant, pay, requireFunction } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { playerState } from "../../state";
import { eat, foodsIn, requireAppetite } from "./feeding";
import { drawEvents, refreshDogPower, takeFrom, writeDiary } from "./home";
import { heal, livingDog, needsOf, ownDog, raiseIntimacy, raiseMood } from "./needs";
import { sellSpares } from "./spares";
import { claimMilestone, turnWheel } from "./turntable";
import { placeFurniture, visits } from "./visits";

export { deedsOf, dogOf, feedGuest, requireAppetite } from "./visits";
export { foodsIn } from "./feeding";

/** He has come home hungry, from where he would not say. */
const FIRST_DAY = { sNum: 22, moodNum: 45 };
/** So many events wait for the first visit. */
const FIRST_EVENTS = 2;

/**
 * Strokes since the day began, including those past the rewarded number.
 */
const strokesOf = playerState("dogStrokes", () => ({ today: 0 }));

/** The dog and his home. His needs rest on stored times: nothing runs while nobody looks. */
export function dog(server: GameServer): void {
  visits(server);

  server.onNewDay((player) => {
    // drawEvents counts this list against each event's appear_number. Emptying it gives every
    // event its daily share again, while events still waiting in haArr stay.
    player.data.vq_partner.haEndArr = [];
    strokesOf(player).today = 0;
  });

  server.onAnswered(sellSpares);

  server.onCommand(eCmdType.piInit, init);
  server.onCommand(eCmdType.piSatiety, (player) => needsOf(ownDog(player)));
  server.onCommand(eCmdType.piSatietyFood, satietyFood);
  server.onCommand(eCmdType.piSatietyLv, satietyLv);
  server.onCommand(eCmdType.piHomeActive, homeActive);
  server.onCommand(eCmdType.piDiary, diary);
  server.onCommand(eCmdType.piTurntable, turntable);
  server.onCommand(eCmdType.piBox, box);
  server.onCommand(eCmdType.piPet, pet);
  server.onCommand(eCmdType.piOrnament, ornament);
}

const init: CommandHandler<eCmdType.piInit> = (player, [action]) => {
  const { server } = player;
  const { data } = player;
  // A repeated MoveIn skips this block and is answered like a plain opening, so he is not reset to
  // his first day. Moving in must precede drawEvents, which does nothing while haTime is 0.
  if (action === DogInitAction.MoveIn && !data.vq_partner.isOpenInteract) {
    requireFunction(player, FunctionOpenType.Dog, server.now);
    moveIn(data.vq_partner, server.now);
    refreshDogPower(player);
  }
  const dog = ownDog(player);
  drawEvents(player, dog, server.now);
  writeDiary(player, dog, server.now);
  return { texts: [toJson(dog), ""] };
};

const satietyFood: CommandHandler<eCmdType.piSatietyFood> = (
  player,
  [action, feedCount],
  [foods],
) => {
  const inv = {
    [DogFoodAction.Feed]: feed,
    [DogFoodAction.Revive]: revive,
    [DogFoodAction.Gift]: claimFeedGift,
    [DogFoodAction.Intimacy]: collectIntimacy,
  }[action];
  if (!inv) refuse(Refused.BadRequest);
  // Feeding reads the text of foods, the other actions the number. The call must come before the
  // return builds its JSON, or the client would get the dog as he was before.
  const text = inv(player, action === DogFoodAction.Feed ? foods : feedCount);
  return { numbers: [action], texts: [toJson(player.data.vq_partner), "", "", text] };
};

const satietyLv: CommandHandler<eCmdType.piSatietyLv> = (player, [action, level]) => {
  const dog = ownDog(player);
  if (action !== DogIntimacyAction.LevelUp) refuse(Refused.BadRequest);
  // The client names the level it sees. A request sent twice no longer matches after the first has
  // raised iLv, and so cannot raise him two levels.
  if (level !== dog.iLv) refuse(Refused.Outdated);
  if (!canLevelUp(dog)) refuse(Refused.ConditionUnmet);
  // The price is that of the present level, so it is taken before iLv rises. Any surplus stays:
  // with 130 gathered and 100 needed, 30 remain. The reward below is that of the level reached.
  dog.iNum -= VQPartnerInteractIntimacyTbl.getNeedExpByLevel(dog.iLv);
  dog.iLv++;
  refreshDogPower(player);
  const inv = grant(player, VQPartnerInteractIntimacyTbl.getCfg(dog.iLv)?.reward);
  return { numbers: [action], texts: [toJson(dog), toJson(inv)] };
};

const homeActive: CommandHandler<eCmdType.piHomeActive> = (player, [action, argument]) => {
  // The entries are closures, so nothing runs until the action is known to exist. drawEvents
  // returns nothing, which the fallback below turns into an empty text.
  const inv = {
    [DogHomeAction.Events]: () => drawEvents(player, ownDog(player), player.server.now),
    [DogHomeAction.Play]: () => playEvent(player, argument),
    [DogHomeAction.UnlockFurniture]: () => unlockFurniture(player, argument),
    [DogHomeAction.Splendour]: () => raiseSplendour(player, argument),
    [DogHomeAction.PlaceFurniture]: () => setFurniture(player, argument),
  }[action];
  if (!inv) refuse(Refused.BadRequest);
  const text = inv() ?? "";
  return { numbers: [action], texts: [toJson(player.data.vq_partner), text] };
};

const diary: CommandHandler<eCmdType.piDiary> = (player, [action, argument]) => {
  const dog = ownDog(player);
  const inv = {
    [DogDiaryAction.Write]: () => writeDiary(player, dog, player.server.now),
    [DogDiaryAction.Keep]: () => keepPage(player, dog, argument),
    [DogDiaryAction.Claim]: () => closePage(player, dog, argument),
  }[action];
  if (!inv) refuse(Refused.BadRequest);
  const text = inv() ?? "";
  return { numbers: [action], texts: [toJson(dog), text] };
};

const turntable: CommandHandler<eCmdType.piTurntable> = (player, [action, first]) => {
  const dog = ownDog(player);
  if (action === DogWheelAction.Claim) {
    const inv = claimMilestone(player, first);
    return { numbers: [action, dog.ptAddId, dog.ptAddNum], texts: [toJson(inv)] };
  }
  // A turn is either a single one or exactly MULTI_DRAW; other amounts are refused before
  // turnWheel is called.
  if (action !== DogWheelAction.Turn || (first !== 1 && first !== MULTI_DRAW))
    refuse(Refused.BadRequest);
  const { inv, rows } = turnWheel(player, first);
  return {
    numbers: [action, dog.ptAddId, dog.ptAddNum],
    texts: [toJson(inv), toJson(rows)],
  };
};

const box: CommandHandler<eCmdType.piBox> = (player) => {
  const { server } = player;
  const dog = ownDog(player);
  // Must be read before mrTime is overwritten below, as 0 there means that no box has been opened
  // yet.
  const isFirst = dog.mrTime === 0;
  if (!isBoxDue(dog, server.now)) refuse(Refused.TooEarly);
  const friends = VQFriendshipLedgerTbl.getAllCfg();
  const known = friends.filter(({ id }) => player.data.flData.dic[id]);
  // The sender is one of the friends the player knows. If he knows none, one of the table's first
  // two rows steps in, so a new player gets a box too.
  const sender = player.chance.pick(known.length > 0 ? known : friends.slice(0, 2));
  dog.mrTime = server.now;
  const inv = grant(player, sender.gift_reward);
  return { numbers: [dog.mrTime, sender.id, Number(isFirst)], texts: [toJson(inv)] };
};

const pet: CommandHandler<eCmdType.piPet> = (player) => {
  const dog = livingDog(player);
  const strokes = strokesOf(player);
  const { pet_number, pet_mood, pet_reward } = dogSettings();
  // Compared before the count rises: with a pet_number of 5, the fifth stroke sees 4 and is
  // rewarded, the sixth sees 5 and is not. It still counts for DogPlayed.
  const isRewarded = strokes.today < pet_number;
  strokes.today++;
  count(player, ServerCounter.DogPlayed);
  if (!isRewarded) return { texts: [toJson(dog), ""] };
  raiseMood(dog, pet_mood);
  raiseIntimacy(dog, 1, player.chance);
  return { texts: [toJson(dog), toJson(grant(player, pet_reward))] };
};

const ornament: CommandHandler<eCmdType.piOrnament> = (player, [id]) => {
  const dog = ownDog(player);
  const row = VQPartnerOrnamentTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  // The command is a toggle with one ornament per type: the worn id is taken off, another id
  // replaces it. Putting one on needs the item in the bag but does not use it up.
  if (dog.fCfgIdDic[row.ornament_type] === id) delete dog.fCfgIdDic[row.ornament_type];
  else {
    if ((player.data.bagData.getItem(row.item_id)?.num ?? 0) < 1) refuse(Refused.TooFewItems);
    dog.fCfgIdDic[row.ornament_type] = id;
  }
  refreshDogPower(player);
  return { texts: [toJson(dog)] };
};

function feed(player: Player, text: unknown): InventoryText {
  const { server } = player;
  const dog = livingDog(player);
  const offered = foodsIn(typeof text === "string" ? text : undefined);
  // Appetite is judged on the amounts offered, before they are cut down and paid for.
  requireAppetite(dog, offered, server.now);
  // Somebody else may have fed him since the amount was chosen.
  const foods = offered.map(([item, amount]): ItemPair => {
    // Offering 10 where 4 still fit gives 4. Where mostToFeed says 0, one is still given, so each
    // food that got past the appetite check is paid for and eaten at least once.
    const most = mostToFeed(Number(item), dog.sNum, isIll(dog, server.now));
    return [item, Math.min(amount, Math.max(most, 1))];
  });
  const inv = pay(player, foods);
  // Whatever eat returns as thanks is granted and merged into the payment's inventory, so one
  // answer covers both the loss and the gain.
  inv.addInv(grant(player, eat(dog, foods, server.now, player.chance)), false);
  dog.fNum++;
  count(player, ServerCounter.DogFed);
  return toJson(inv);
}

function revive(player: Player): InventoryText {
  const { server } = player;
  // Uses ownDog where feeding and stroking use livingDog, because here he has to be dead.
  const dog = ownDog(player);
  if (!isDead(dog, server.now)) refuse(Refused.Outdated);
  const { dead_gold, satiety_sick } = dogSettings();
  const inv = pay(player, dead_gold.slice(0, 1));
  const { now } = server;
  // His needs are worked out from these stored times, so all three start again at now. Left as
  // they were, they would charge him for the time he lay dead.
  Object.assign(dog, { sNum: satiety_sick, sTime: now, moodTime: now, iTime: now });
  heal(dog, now);
  return toJson(inv);
}

function claimFeedGift(player: Player, times: unknown): InventoryText {
  const dog = ownDog(player);
  const gift = dueFeedGift(dog);
  // A gift holds the number of feedings, the item and the amount. The client must name the number
  // that is due, and fnArr then records it as claimed.
  if (!gift || gift[0] !== times) refuse(Refused.ConditionUnmet);
  dog.fnArr.push(gift[0]);
  return toJson(grant(player, [[gift[1], gift[2]]]));
}

function collectIntimacy(player: Player): InventoryText {
  const dog = livingDog(player);
  if (dog.t_iNum === 0) refuse(Refused.Outdated);
  raiseIntimacy(dog, dog.t_iNum, player.chance);
  dog.t_iNum = 0;
  return "";
}

function playEvent(player: Player, argument: unknown): InventoryText {
  const dog = livingDog(player);
  // The argument packs row id and list place into one number: if PLACES is 100, 1203 means id 12
  // at place 3. takeFrom removes the event from haArr only; haEndArr keeps it, so it still counts
  // towards the day's share.
  const row = VQPartnerInteractActiveTbl.getCfg(takeFrom(dog.haArr, argument));
  if (!row) return "";
  const seat = row.type === DogEventEm.Furniture ? furnitureAt(dog, row.para1) : undefined;
  raiseMood(dog, row.add_mood + (seat?.furniture_mood ?? 0));
  raiseIntimacy(dog, row.add_intimacy, player.chance);
  count(player, ServerCounter.DogPlayed);
  return toJson(grant(player, row.reward));
}

/**
 * haTime is set back by two spans of home_time, so the first drawEvents finds two due. With a span
 * of 3600 it starts at now - 7200 and reaches now after two events, provided that home_number
 * allows as many.
 */
function moveIn(dog: VQ_PartnerData, now: number): void {
  const { first_furniture, home_time } = dogSettings();
  // first_furniture is copied, because unlockFurniture later pushes to fIdArr and would otherwise
  // change the shared settings row.
  Object.assign(dog, FIRST_DAY, {
    id: VQPartnerSettingTbl.getCfg()?.appearance[0] ?? 1,
    isOpenInteract: true,
    sTime: now,
    moodTime: now,
    iTime: now,
    haTime: now - FIRST_EVENTS * home_time,
    fIdArr: [...first_furniture],
  });
}

function unlockFurniture(player: Player, id: unknown): InventoryText {
  const dog = ownDog(player);
  const row =
    VQPartnerInteractFurnitureTbl.getCfg(wholeNumber(id, 1)) ?? refuse(Refused.BadRequest);
  if (dog.fIdArr.includes(row.id)) refuse(Refused.AlreadyClaimed);
  // A piece without an item has no price to pay here and cannot be unlocked by this command.
  if (!row.item_id) refuse(Refused.BadRequest);
  // furnitureBar gives the reason for a refusal, which is passed on as it is, or nothing if the
  // piece may be unlocked.
  const bar = furnitureBar(row, dog);
  if (bar) refuse(bar);
  const inv = pay(player, [[row.item_id, 1]]);
  dog.fIdArr.push(row.id);
  refreshDogPower(player);
  return toJson(inv);
}

function raiseSplendour(player: Player, level: unknown): InventoryText {
  const dog = ownDog(player);
  if (level !== dog.fLv) refuse(Refused.Outdated);
  if (!canRaiseSplendour(dog)) refuse(Refused.ConditionUnmet);
  // The next level's reward is looked up from the present fLv, so this must come before the level
  // rises.
  const inv = grant(player, nextSplendour(dog)?.reward);
  dog.fLv++;
  refreshDogPower(player);
  return toJson(inv);
}

function setFurniture(player: Player, id: unknown): InventoryText {
  const dog = ownDog(player);
  const row =
    VQPartnerInteractFurnitureTbl.getCfg(wholeNumber(id, 1)) ?? refuse(Refused.BadRequest);
  if (!dog.fIdArr.includes(row.id)) refuse(Refused.ConditionUnmet);
  // Power counts the furniture he owns, not where it stands, so no refresh follows.
  placeFurniture(dog, row.type, row.id);
  return "";
}

/** A page whose adventure has been played is paid for, with what that has shown, and can then be kept. */
function closePage(player: Player, dog: VQ_PartnerData, argument: unknown): InventoryText {
  // The page's id is read from the packed argument without touching the list, so a refusal for an
  // unplayed adventure leaves the page where it is.
  const [adventure] = VQPartnerInteractDiaryTbl.getCfg(Math.floor(Number(argument) / 100))
    ?.game[0] ?? [0];
  if (!player.data.bagData.adventureUse.includes(adventure)) refuse(Refused.ConditionUnmet);
  const id = takeFrom(dog.diaryArr, argument);
  // From here on writeDiary does not draw this page again, and keepPage accepts it.
  dog.dEndArr.push(id);
  const encounter = VQAdventureTbl.getCfg(adventure);
  const reward = VQPartnerInteractDiaryTbl.getCfg(id)?.reward ?? [];
  return toJson(grant(player, [...reward, ...(encounter ? contentOf(encounter) : [])]));
}

/**
 * Takes a plain page id, not one packed with a place. dcArr holds strings, so the id is converted
 * both for the lookup and for the push; a number would never match and the reward could be claimed
 * again.
 */
function keepPage(player: Player, dog: VQ_PartnerData, id: unknown): InventoryText {
  const page = wholeNumber(id, 1);
  if (!dog.dEndArr.includes(page)) refuse(Refused.ConditionUnmet);
  if (dog.dcArr.includes(String(page))) refuse(Refused.AlreadyClaimed);
  dog.dcArr.push(String(page));
  return toJson(grant(player, VQPartnerInteractDiaryTbl.getCfg(page)?.start_reward));
}
