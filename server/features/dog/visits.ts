/** What players do to one another's dogs. */
import { eCmdType, toJson } from "../../../client/message/commands";
import type { DogInteraction } from "../../../client/message/commands";
import {
  DogShareChannel,
  DogTalkEm,
  DogVisitEm,
  eChatType,
  enumChatType,
  ServerCounter,
} from "../../../client/message/enums";
import type { VQ_PartnerData } from "../../../client/message/vq/VQPartnerMsg";
import { partnerNumData } from "../../../client/message/vq/friendData";
import { dogSettings, whyNoGuest, whyNoPraise } from "../../../client/src/module/VQDogHouse/rules";
import {
  type ItemPair,
  VQPartnerInteractFurnitureTbl,
  VQPartnerInteractTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { newLuck } from "../../luck";
import { count, grant } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { onGrowth } from "../../residents/growth";
import { playerState, stateOf } from "../../state";
import { postCard } from "../chat/lines";
import { renewFaces, tellNewFace } from "../faces";
import { eat, requireAppetite } from "./feeding";
import { refreshDogPower } from "./home";
import { needsOf, raiseMood, settleNeeds } from "./needs";

/**
 * The newest visit stands first, so the oldest ones fall off the end.
 */
const MOST_REMEMBERED = 30;
const GUEST_MOOD = 2;
/** A resident looks after his dog himself: he is never found starved, or out of humour for it. */
const CARED_FOR = { least: 30, most: 90 };
/** So close are they by his level, which furnishes the home. */
const LEVELS_A_CLOSENESS = 4;

/** A player's deeds of today, by the dogs' owners where each counts once. */
export const deedsOf = playerState("dogVisits", () => ({
  counts: new partnerNumData(),
  praised: new Set<string>(),
  visitors: [] as DogInteraction[],
}));

/** Residents come as guests by themselves: that leaves what else they draw as it is. */
export const guestLuck = stateOf("dogGuests", (server: GameServer) => ({
  chance: newLuck(server, eCmdType.partnerLike),
}));

/** Another's dog as he is now; refused while his home is closed. */
export function dogOf(owner: Player): VQ_PartnerData {
  const dog = owner.data.vq_partner;
  if (!dog.isOpenInteract) refuse("他家的狗窝还没搭好");
  const { now } = owner.server;
  if (owner.isResident) {
    const { least, most } = CARED_FOR;
    // `settleNeeds` leaves a dead dog as he is, so both times are cleared before it runs;
    // otherwise his figures could stay old.
    dog.dieTime = dog.giTime = 0;
    settleNeeds(dog, now);
    // Below 30 he gets a new figure from the range of 30 to 90, and his mood is lifted to at least
    // the same. With a draw of 70, a mood of 50 becomes 70 while one of 85 stays. `sTime` moves to
    // now, so that the next loss is counted from this meal.
    if (dog.sNum < least) {
      const sNum = owner.chance.int(least, most);
      Object.assign(dog, { sNum, moodNum: Math.max(dog.moodNum, sNum), sTime: now });
    }
    // Settling may have found the belly empty and set both times again, so they are cleared a
    // second time.
    dog.giTime = dog.dieTime = 0;
  } else settleNeeds(dog, now);
  return dog;
}

/**
 * The figures are settled first, so `whyNoGuest` judges the dog of this moment and not the one
 * last stored.
 */
export function livingDogOf(owner: Player): VQ_PartnerData {
  const dog = dogOf(owner);
  refuseIf(whyNoGuest(dog, owner.server.now));
  return dog;
}

/**
 * The visit is written into the deeds of the owner, not of the visitor. This list is not emptied
 * at the new day, unlike the counts beside it.
 */
export function noteVisit(owner: Player, visitor: Player, type: DogVisitEm): void {
  const deeds = deedsOf(owner);
  const { username, nickname } = visitor.data;
  // Of a resident the last visit of each kind is enough: he may come for weeks while nobody is at home.
  const isOld = (one: DogInteraction) => one.username === username && one.type === type;
  // A player's earlier visits all stay. A resident's earlier visit goes if it was of the same
  // type: after feeding twice and praising once, he has two entries.
  const others = deeds.visitors.filter((one) => !visitor.isResident || !isOld(one));
  const visit = { username, nickname, type, time: owner.server.now };
  deeds.visitors = [visit, ...others].slice(0, MOST_REMEMBERED);
}

/**
 * Feeds another's dog with foods that are paid for by the caller, who asks `requireAppetite` before.
 * The first ones of a day earn a reward.
 */
export function feedGuest(feeder: Player, owner: Player, foods: readonly ItemPair[]) {
  const { now } = feeder.server;
  const { counts } = deedsOf(feeder);
  // This settles the dog's hunger up to now before the food is added; the other way round, the
  // loss of past hours would be worked out from a belly that is already filled.
  const dog = dogOf(owner);
  eat(dog, foods, now, feeder.isResident ? guestLuck(feeder.server).chance : feeder.chance);
  noteVisit(owner, feeder, DogVisitEm.Fed);
  owner.push(eCmdType.piSatiety, needsOf(dog));
  counts.feedNum++;
  counts.feedTime = now;
  const { feed_number, feed_reward } = dogSettings();
  // The count has already risen, so `<=` rewards exactly the first `feed_number` meals: with 3,
  // the third still earns and the fourth gets an empty list. The reward is only returned here;
  // granting it is left to the caller.
  return { dog, counts, reward: counts.feedNum <= feed_number ? feed_reward : [] };
}

export { requireAppetite };

export function visits(server: GameServer): void {
  server.onResident("dog", (resident) => {
    const { chance, data } = resident;
    // All three times start at now. `settleNeeds` counts from them, so an older time would be
    // charged at once as hunger and credited as time together.
    Object.assign(data.vq_partner, {
      id: 1,
      isOpenInteract: true,
      sNum: chance.int(CARED_FOR.least, CARED_FOR.most),
      moodNum: chance.int(30, 95),
      nuveNum: chance.int(0, 12) * data.shipGrade,
      sTime: server.now,
      moodTime: server.now,
      iTime: server.now,
    });
  });
  onGrowth(server, (resident) => {
    const { shipGrade, vq_partner: dog } = resident.data;
    // Rounded down: a `shipGrade` of 23 gives 5, and furniture with a condition of up to 5 is then
    // set up below.
    dog.iLv = Math.floor(shipGrade / LEVELS_A_CLOSENESS);
    for (const { id, type, condition } of VQPartnerInteractFurnitureTbl.getAllCfg()) {
      // A row without a condition counts as out of reach. Pieces he already has are passed over,
      // so this may run at each growth without adding one twice.
      if ((condition ?? Infinity) > dog.iLv || dog.fIdArr.includes(id)) continue;
      dog.fIdArr.push(id);
      placeFurniture(dog, type, id);
    }
    refreshDogPower(resident);
  });

  server.onNewDay((player) => {
    const deeds = deedsOf(player);
    // The whole record is replaced, so the times of the last deeds go along with the counts;
    // `share` relies on that for its daily reward.
    deeds.counts = new partnerNumData();
    deeds.praised.clear();
  });

  // JSON has no sets, so the praised names go out as an array.
  server.onCommand(eCmdType.partnerLikeNumGet, (player) => ({
    texts: [toJson({ ...deedsOf(player).counts, praised: [...deedsOf(player).praised] })],
  }));

  server.onCommand(eCmdType.partnerLike, like);
  server.onCommand(eCmdType.partnerInteract, interact);
  server.onCommand(eCmdType.partnerShare, share);

  server.onCommand(eCmdType.partnerInteractRecord, (player) => ({
    texts: [toJson(renewFaces(server, deedsOf(player).visitors))],
  }));
}

/**
 * Finds the owner whom a guest command names and refuses the player himself, so `like` and
 * `interact` can count on two different players.
 */
function other(player: Player, username: string | undefined) {
  const owner = player.server.findPlayer(username ?? "") ?? refuse(Refused.NoSuchPlayer);
  return owner === player ? refuse("自己的狗，天天都能夸") : owner;
}

const like: CommandHandler<eCmdType.partnerLike> = (player, _, [username]) => {
  const { server } = player;
  const owner = other(player, username);
  const dog = dogOf(owner);
  const { praised, counts } = deedsOf(player);
  // Checked before anything is counted. The name is then noted in `praised`, which makes a second
  // praise of the same dog on that day known here.
  refuseIf(whyNoPraise(praised.has(username)));
  praised.add(username);
  counts.nuveNum++;
  counts.nuveTime = server.now;
  // Two tallies rise: `counts.nuveNum` holds the praises this player gave today and decides his
  // reward, while the dog's `nuveNum` is not reset at the new day.
  dog.nuveNum++;
  noteVisit(owner, player, DogVisitEm.Praised);
  owner.push(eCmdType.partnerLikeNum, {
    numbers: [dog.nuveNum],
    texts: [player.username, player.data.nickname],
  });
  tellNewFace(owner);
  const { like_number, like_reward } = dogSettings();
  const inv = counts.nuveNum <= like_number ? toJson(grant(player, like_reward)) : "";
  return { numbers: [counts.nuveNum, server.now, dog.nuveNum], texts: [username, inv] };
};

const interact: CommandHandler<eCmdType.partnerInteract> = (player, [talk], [username]) => {
  const { server } = player;
  const owner = other(player, username);
  if (VQPartnerInteractTbl.getCfg(talk)?.type !== DogTalkEm.Guest) refuse(Refused.BadRequest);
  // Stricter than praise, which asks only `dogOf`: here `whyNoGuest` can turn the guest away too.
  const dog = livingDogOf(owner);
  const { counts } = deedsOf(player);
  counts.interactNum++;
  counts.interactTime = server.now;
  // The mood stops at its upper bound, but the visit still counts towards the reward of the day.
  raiseMood(dog, GUEST_MOOD);
  noteVisit(owner, player, DogVisitEm.Stroked);
  owner.push(eCmdType.piSatiety, needsOf(dog));
  count(player, ServerCounter.DogPlayed);
  const { interact_number, interact_reward } = dogSettings();
  const inv = counts.interactNum <= interact_number ? toJson(grant(player, interact_reward)) : "";
  return {
    numbers: [talk, counts.interactNum, server.now, dog.moodNum],
    texts: [username, inv],
  };
};

/** A line in the chat that leads to the dog. The first one of a day is rewarded. */
const share: CommandHandler<eCmdType.partnerShare> = (player, [channel], [username]) => {
  if (!(channel in DogShareChannel)) refuse(Refused.BadRequest);
  if (channel === DogShareChannel.Guild && !guildOf(player)) refuse(Refused.NoGuild);
  // Looked up without `other`, so a player may share his own dog as well.
  const owner = player.server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  const { isOpenInteract, iLv, nuveNum } = owner.data.vq_partner;
  if (!isOpenInteract) refuse(Refused.BadRequest);
  const { counts } = deedsOf(player);
  postCard(
    player,
    channel === DogShareChannel.World ? enumChatType.world : enumChatType.family,
    eChatType.PartnerShare,
    { name: owner.data.nickname, level: iLv, likes: nuveNum },
    `小黄在家，进来坐坐|${owner.id}|${username}`,
  );
  // `shareTime` doubles as the mark of the first share: it is read here and overwritten on the
  // next line, so that order must stay.
  if (counts.shareTime === 0) player.send(grant(player, dogSettings().share_reward));
  counts.shareTime = player.server.now;
  count(player, ServerCounter.Shares);
  return { numbers: [channel, counts.shareTime], texts: [username] };
};

/** By type; the places before it hold nothing yet. */
export function placeFurniture({ hfArr }: VQ_PartnerData, type: number, id: number): void {
  // The type is the index. For type 3 and an empty list, zeros fill places 0 to 2 and the piece
  // lands at 3. A later piece of the same type takes the place of the earlier one.
  while (hfArr.length < type) hfArr.push(0);
  hfArr[type] = id;
}
