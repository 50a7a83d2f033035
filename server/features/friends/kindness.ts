/** What friends give each other, and feed each other's dogs. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { eChatType, PartnerDataSource, ServerCounter } from "../../../client/message/enums";
import { cardField } from "../../../client/message/vq/chatCards";
import { partnerDataBase } from "../../../client/message/vq/friendData";
import { whyNoBite } from "../../../client/src/module/VQDogHouse/rules";
import { dogLevelOf, whyNoGift, whyNotFed } from "../../../client/src/module/VQFriend/rules";
import {
  VQMailTbl,
  VQRelationshipFriendDogTbl,
  VQRelationshipFriendTbl as Settings,
  VQRelationshipGiftTbl,
} from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, pay, times } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { playerState } from "../../state";
import { postLetter } from "../chat/lines";
import { isToday } from "../days";
import { foodsIn, requireAppetite } from "../dog/feeding";
import { feedGuest, livingDogOf } from "../dog/visits";
import { sendMail } from "../mails";
import { bondOf, circleOf, presentPlayer, requireTie, shared, tellAnew, tieOf } from "./ties";

/** A resident returns a gift so many seconds later, and not every time. */
const RETURN = { least: 40, most: 600, chance: 0.6 };

/** When he has fed whose dog. */
export const fedOf = playerState("fedDogs", () => ({}) as Record<string, number>);

/**
 * Picks any gift of the table and gives it to the resident first, because `sendFlower` takes the
 * price from the sender. That handler sets off a further return only if the receiver is a resident
 * too.
 */
const giveBack = alarm<[resident: string, player: string]>(
  "friendGiftBack",
  (server, [name, username]) => {
    const resident = server.findPlayer(name);
    if (!resident) return;
    const gift = resident.chance.pick(VQRelationshipGiftTbl.getAllCfg());
    grant(resident, [[gift.item, 1]]);
    server.act(resident, eCmdType.sendFlower, [gift.id, 1], [username]);
  },
);

export function kindness(server: GameServer): void {
  // Clears what is counted by the day. `today.feeding` is not among it, as `feedPartner` resets
  // that with the first meal. An application sent 12 hours before the new day stays, and goes with
  // the next one, when it is 36 hours old.
  server.onNewDay((player) => {
    const circle = circleOf(player);
    circle.today.gifts = 0;
    circle.parted = {};
    for (const tie of circle.ties.values()) tie.sent = {};
    // Who has not answered for a day can be asked again, and is recommended again.
    for (const [name, time] of Object.entries(circle.applied))
      if (server.now - time > SECONDS_PER_DAY) delete circle.applied[name];
  });

  server.onCommand(eCmdType.sendFlower, sendFlower);
  server.onCommand(eCmdType.feedPartner, feedPartner);
}

const sendFlower: CommandHandler<eCmdType.sendFlower> = (player, [giftId, asked], [username]) => {
  const { server } = player;
  const friend = presentPlayer(player, username);
  const tie = requireTie(player, friend);
  const gift = VQRelationshipGiftTbl.getCfg(giftId) ?? refuse(Refused.BadRequest);
  // Counted for each gift and each friend apart, and emptied with the new day.
  const sent = tie.sent[giftId] ?? 0;
  const amount = wholeNumber(asked, 1);
  refuseIf(whyNoGift(gift, sent, amount));
  // All that can be refused by the rules of the gift is checked before this, so that nothing is
  // taken for a gift that is not sent.
  const inv = pay(player, [[gift.item, amount]]);
  tie.sent[giftId] = sent + amount;
  tie.sentAt = server.now;
  const { today } = circleOf(player);
  // The day's limit is shared by the gifts to all friends. With a limit of 100, of which 90 are
  // used, 4 gifts worth 5 each bring 10 and not 20. At the limit the gift still goes out, with no
  // gain.
  const gain = Math.min(gift.friendly * amount, (Settings.daily_friendly ?? 0) - today.gifts);
  today.gifts += gain;
  tie.degree += gain;
  // Both ties show the same degree, so the friend's is set to the giver's. The limit of the
  // friend's own day is not touched.
  requireTie(friend, player).degree = tie.degree;
  tellAnew(friend, player);
  sendMail(friend, gift.mail, {
    values: [player.data.nickname],
    reward: times(VQMailTbl.getCfg(gift.mail)?.bonus, amount),
    isPaid: true,
  });
  const card = cardField(eChatType.FriendGift, { mail: gift.mail, item: gift.item });
  postLetter(player, friend, { z7z8Str: card });
  count(player, ServerCounter.FriendGifts, amount);
  // Six times in ten a resident sends something back, 40 to 600 seconds later.
  if (friend.isResident && friend.chance.random() < RETURN.chance) {
    const wait = friend.chance.int(RETURN.least, RETURN.most);
    giveBack(server, server.now + wait, [friend.username, player.username]);
  }
  return {
    numbers: [giftId, server.now, tie.degree],
    texts: [username, toJson(inv), toJson(tie.sent)],
  };
};

const feedPartner: CommandHandler<eCmdType.feedPartner> = (
  player,
  [kind = PartnerDataSource.Friends],
  [username, cost],
) => {
  const { server } = player;
  const owner = presentPlayer(player, username);
  const foods = foodsIn(cost);
  // One kind of food and one piece of it at most.
  if (foods.length > 1 || foods[0][1] > 1) refuse("一天喂一口，别撑着他");
  const fed = fedOf(player);
  // May be undefined: a dog can be fed from elsewhere than the friend list, and then neither a tie
  // nor a bond is asked for.
  const tie = tieOf(player, owner);
  const [own, theirs] = bondOf(player, owner);
  if (kind === PartnerDataSource.Friends) refuseIf(whyNotFed(own, theirs));
  // Each dog can be fed once a day by the same player. This and the dog's appetite are checked
  // before the food is paid.
  refuseIf(whyNoBite(isToday(server, fed[username] ?? 0)));
  requireAppetite(livingDogOf(owner), foods, server.now);

  const inv = pay(player, foods);
  const { dog, counts, reward } = feedGuest(player, owner, foods);
  // Closeness is won anew with the first dog of a day.
  if (!Object.values(fed).some((time) => isToday(server, time))) circleOf(player).today.feeding = 0;
  // Written after the look for an earlier meal today. Set before it, this time would be found
  // there and `today.feeding` would never start again from 0.
  fed[username] = server.now;
  // Closeness needs a tie, so feeding somebody who is no friend brings the reward of `feedGuest`
  // alone.
  const gifts = tie ? growClose(player, owner) : [];
  inv.addInv(grant(player, [...reward, ...gifts]), false);
  count(player, ServerCounter.DogFed);
  // The dog's home counts the paid feedings of both ways, and hears only of its own from the answer.
  if (kind === PartnerDataSource.Friends)
    player.push(eCmdType.partnerLikeNumGet, { texts: [toJson(counts)] });
  return {
    numbers: [kind, counts.feedNum, counts.feedTime],
    texts: [username, toJson(shared(new partnerDataBase(), dog)), toJson(inv)],
  };
};

/** Gives what the levels reached bring. The client hears of the gain ahead of the feeding's answer. */
function growClose(player: Player, owner: Player) {
  const { server } = player;
  const tie = requireTie(player, owner);
  const { today } = circleOf(player);
  // Read before the gain is added, because it decides both how much this meal brings and from
  // which level on rewards are due.
  const before = dogLevelOf(tie.intimacy);
  const most = (Settings.daily_feed_friendly ?? 0) - today.feeding;
  // The level sets the gain, cut to what is left of the day's limit. With 10 a meal and 4 left, 4
  // are added; without a level it is 0.
  const gain = Math.min(before?.friendly ?? 0, most);
  today.feeding += gain;
  tie.intimacy += gain;
  // `dogGuests` reads this time to pass over friends who have already fed the dog today.
  tie.fedAt = server.now;
  player.push(eCmdType.friendIntimacyChange, {
    numbers: [tie.intimacy, tie.fedAt],
    texts: [owner.username],
  });
  const now = dogLevelOf(tie.intimacy)?.level ?? 0;
  // Collects the reward of each level passed, so a rise from 2 to 4 gives those of 3 and 4.
  // Without a new level the list is empty.
  return VQRelationshipFriendDogTbl.getAllCfg()
    .filter(({ level }) => level > (before?.level ?? 0) && level <= now)
    .flatMap(({ reward }) => reward ?? []);
}
