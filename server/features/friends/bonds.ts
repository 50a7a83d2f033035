/** Two friends who bond look after each other's dogs. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { BondAction, FriendBondState } from "../../../client/message/enums";
import { hasAllBonds, whyAwaited, whyNoBond } from "../../../client/src/module/VQFriend/rules";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { sendMail } from "../mails";
import {
  allFriendsOf,
  bondOf,
  circleOf,
  otherPlayer,
  presentPlayer,
  requireTie,
  type Tie,
} from "./ties";

const { None, AskedToBond, AskedToRelease, Bonded } = FriendBondState;
/** To whoever has asked, and is away by now. */
const BONDED_MAIL = 3310;
/** To whoever has not been there to answer. */
const RELEASED_MAIL = 3311;
/**
 * The range from which `bind` draws how many seconds a resident waits before he answers a request.
 */
const ANSWER_SECONDS = { least: 4, most: 30 };

/**
 * Lets a resident agree to what he was asked. The bonds are read when the alarm goes off, not when
 * it was set, so a request that was refused or has lapsed by then finds no matching pair of states
 * and nothing happens. His yes goes through `bind` like a player's, with the same checks.
 */
const answer = alarm<[resident: string, asker: string]>(
  "friendBondAnswer",
  (server, [name, asker]) => {
    const [resident, player] = [name, asker].map((one) => server.findPlayer(one));
    if (!resident || !player) return;
    const [own, theirs] = bondOf(resident, player);
    if (theirs === AskedToBond && own === None)
      server.act(resident, eCmdType.friendBind, [BondAction.Bond], [asker]);
    else if (theirs === AskedToRelease && own === Bonded)
      server.act(resident, eCmdType.friendBind, [BondAction.Release], [asker]);
  },
);

export function bonds(server: GameServer): void {
  server.onCommand(eCmdType.friendBind, bind);
  server.onCommand(eCmdType.friendBindHandle, bindHandle);

  // Nobody is held by a friend who never answers.
  server.onNewDay((player) => {
    // A request is kept in the asker's own tie, so the asker's new day ends it here, while his
    // friend's tie still says Bonded. A request to bond is left waiting.
    for (const friend of allFriendsOf(player)) {
      const [own, theirs] = [requireTie(player, friend), requireTie(friend, player)];
      if (own.bond !== AskedToRelease) continue;
      setBoth(own, theirs, None, server.now);
      tell(player, friend, BondAction.Release);
      tell(friend, player, BondAction.Release);
      if (!friend.connection) sendMail(friend, RELEASED_MAIL, { values: [player.data.nickname] });
    }
  });
}

/** Asks, or says yes to what the friend has asked. */
const bind: CommandHandler<eCmdType.friendBind> = (player, [action], [username]) => {
  const { server } = player;
  const friend =
    action === BondAction.Bond ? presentPlayer(player, username) : otherPlayer(player, username);
  const [own, theirs] = [requireTie(player, friend), requireTie(friend, player)];
  if (action === BondAction.Bond) {
    refuseIf(whyNoBond(own.bond, own.degree, bondsOf(player)));
    // He may have asked several, who have said yes by now.
    if (theirs.bond === AskedToBond && hasAllBonds(bondsOf(friend))) refuse("对方结缔的好友满了");
    // The second to ask completes the bond: with A at AskedToBond and B at None, B's call finds
    // A's request and makes both Bonded. A's call had changed A's side alone.
    if (theirs.bond === AskedToBond) {
      setBoth(own, theirs, Bonded, server.now);
      if (!friend.connection) sendMail(friend, BONDED_MAIL, { values: [player.data.nickname] });
    } else own.bond = AskedToBond;
  } else if (action === BondAction.Release) {
    // Parting takes two calls as well: the first turns Bonded into AskedToRelease on the caller's
    // side, the second finds that and sets both sides to None.
    refuseIf(whyAwaited(own.bond));
    if (own.bond !== Bonded) refuse(Refused.Outdated);
    if (theirs.bond === AskedToRelease) setBoth(own, theirs, None, server.now);
    else own.bond = AskedToRelease;
  } else refuse(Refused.BadRequest);
  // Comes after the change, since `tell` reads the bond as it stands.
  tell(friend, player, action);
  // A request still open on the caller's side means that the friend has yet to answer. When a
  // resident answers by his alarm, his own side ends as Bonded or None, so no further alarm is
  // set.
  if (friend.isResident && (own.bond === AskedToBond || own.bond === AskedToRelease)) {
    const { least, most } = ANSWER_SECONDS;
    answer(server, server.now + friend.chance.int(least, most), [friend.username, player.username]);
  }
  return { numbers: [action], texts: [username, toJson(bondOf(player, friend))] };
};

/** Says no. */
const bindHandle: CommandHandler<eCmdType.friendBindHandle> = (player, [action], [username]) => {
  const friend = otherPlayer(player, username);
  const theirs = requireTie(friend, player);
  const asked =
    action === BondAction.Bond
      ? AskedToBond
      : action === BondAction.Release
        ? AskedToRelease
        : undefined;
  if (asked === undefined) refuse(Refused.BadRequest);
  if (theirs.bond !== asked) refuse(Refused.Outdated);
  // The asker's side goes back to what it was before he asked: None after a bond, Bonded after a
  // release. The side of the one who says no has not changed, so it needs no reset.
  theirs.bond = action === BondAction.Bond ? None : Bonded;
  tell(friend, player, action);
  return { numbers: [action], texts: [username, toJson(bondOf(player, friend))] };
};

/** The friend's client hears how things stand, without a notice. */
function tell(friend: Player, player: Player, action: number): void {
  friend.push(eCmdType.friendBindHandle, {
    numbers: [action],
    texts: [player.username, toJson(bondOf(friend, player))],
  });
}

const bondsOf = (player: Player): FriendBondState[] =>
  [...circleOf(player).ties.values()].map(({ bond }) => bond);

/**
 * Each of the two ties holds its own state, and they must agree once a bond is made or ended, so
 * both are written together with the same time. A mere request sets one side and leaves `bondAt`
 * alone.
 */
function setBoth(own: Tie, theirs: Tie, bond: FriendBondState, now: number): void {
  for (const tie of [own, theirs]) Object.assign(tie, { bond, bondAt: now });
}
