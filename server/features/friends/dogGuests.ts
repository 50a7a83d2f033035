/** Residents look in on the dogs of their friends and guild mates. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { DogTalkEm, FriendBondState, PartnerDataSource } from "../../../client/message/enums";
import { VQPartnerInteractTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR, timeOfDay } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { isToday } from "../days";
import { dogOf, guestLuck } from "../dog/visits";
import { awakeFirst, isOnline, lastSeen } from "./presence";
import { bondOf, friendsOf, tieOf } from "./ties";

/** By day, while most are awake. Every other guest praises him, the rest stroke him. */
const VISITS = { from: timeOfDay(10), seconds: 12 * SECONDS_PER_HOUR, aDay: 2, praising: 0.5 };
/** Of whoever stays away for longer only the bonded think: they still feed his dog. */
const MISSED_SECONDS = 3 * SECONDS_PER_DAY;
/** Below `under` a friend brings a handful: enough against illness, too little to win his heart. */
const MEAL = { under: 40, food: 701 };

/**
 * One look in, by somebody who is awake when the alarm goes off; with nobody awake the visit is
 * dropped. The set keeps a friend who is also a guild mate from counting twice in the draw.
 */
const visit = alarm("dogVisit", (server, username: string) => {
  const owner = server.findPlayer(username);
  if (!owner) return;
  const known = new Set([...friendsOf(owner), ...(guildOf(owner)?.members ?? [])]);
  const awake = [...known].filter((one) => one.isResident && isOnline(one));
  const { chance } = guestLuck(server);
  if (awake.length === 0) return;
  const guest = chance.pick(awake);
  const talk = VQPartnerInteractTbl.getAllCfg().find(({ type }) => type === DogTalkEm.Guest);
  if (chance.random() < VISITS.praising) server.act(guest, eCmdType.partnerLike, [], [username]);
  else if (talk) server.act(guest, eCmdType.partnerInteract, [talk.id], [username]);
});

/**
 * Hunger is looked at when the alarm goes off, not when it was set, so a dog who stands at 40 or
 * above by then gets nothing.
 */
const feed = alarm("dogMeal", (server, username: string) => {
  const owner = server.findPlayer(username);
  if (!owner || dogOf(owner).sNum >= MEAL.under) return;
  // `fedAt` is read from the feeder's side of the tie, where `growClose` writes it. A friend who
  // has never fed this dog counts as free.
  const free = bondedResidents(owner).filter(
    (friend) => !isToday(server, tieOf(friend, owner)?.fedAt ?? 0),
  );
  const [friend] = awakeFirst(guestLuck(server).chance.shuffle(free));
  if (!friend) return;
  // `feedPartner` takes the food from whoever feeds, so he is given it first, and a single one, as
  // more than that is refused there.
  grant(friend, [[MEAL.food, 1]]);
  server.act(
    friend,
    eCmdType.feedPartner,
    [PartnerDataSource.Friends],
    [username, toJson([[MEAL.food, 1]])],
  );
});

export function dogGuests(server: GameServer): void {
  // The alarms for the day are set at ten, each at a moment of its own within twelve hours, so up
  // to 22:00.
  server.schedule.daily("dogGuests", VISITS.from, () => {
    if (server.settings.idleResidents) return;
    const { chance } = guestLuck(server);
    const sometime = () => server.now + chance.int(0, VISITS.seconds);
    for (const player of server.players) {
      if (!player.data.vq_partner.isOpenInteract) continue;
      // Stands before the check of absence, which skips the rest of the loop: an owner who stays
      // away still gets the meal.
      if (bondedResidents(player).length > 0) feed(server, sometime(), player.username);
      if (server.now - lastSeen(player) > MISSED_SECONDS) continue;
      for (let at = 0; at < VISITS.aDay; at++) visit(server, sometime(), player.username);
    }
  });
}

/**
 * Both sides must say Bonded, so a friend brings no meal while either has asked for release. The
 * first two entries of `bondOf` are these two states.
 */
const bondedResidents = (player: Player): Player[] =>
  friendsOf(player).filter(
    (friend) =>
      friend.isResident &&
      bondOf(player, friend)
        .slice(0, 2)
        .every((state) => state === FriendBondState.Bonded),
  );
