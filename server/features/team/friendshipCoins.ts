/** Whoever has fought beside others is owed friendship coins, until he collects them. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eTeambattleType } from "../../../client/message/enums";
import {
  FriendshipCoinUserInfo,
  FriendshipCoinUserInfoList,
} from "../../../client/message/vq/teamData";
import { VQMapBossSetTbl, VQTeamFightSettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { grant } from "../../players";
import { playerState } from "../../state";
import { roomOf } from "./rooms";
import { onRunSettled } from "./settlements";

/**
 * The item in which the collected sum is granted.
 */
const COIN = 234;
/** Of older fights only the coins are remembered, with the oldest on the list. */
const REMEMBERED = 20;

/**
 * Oldest fight first. The mates are kept by username without the player himself, and their faces
 * are looked up anew for each list.
 */
const owedTo = playerState("friendshipCoins", () => ({
  fights: [] as { type: number; mates: string[]; coins: number; time: number }[],
}));

export function friendshipCoins(server: GameServer): void {
  // Serves both as the handler of the list command and as the content pushed after a run, so both
  // show the same sum and fights.
  const listFor = (player: Player): Answer<eCmdType.teamFriendshipCoinList> => {
    const { fights } = owedTo(player);
    const list = fights.map(({ type, mates, coins, time }) =>
      Object.assign(new FriendshipCoinUserInfoList(), {
        fightType: type,
        userInfoList: mates.map(faceOf),
        friendshipValue: coins,
        timestamp: time,
      }),
    );
    return { numbers: [sumOf(player)], texts: [toJson(list)] };
  };
  const sumOf = (player: Player) =>
    owedTo(player).fights.reduce((sum, { coins }) => sum + coins, 0);
  const faceOf = (username: string): FriendshipCoinUserInfo => {
    const face = Object.assign(new FriendshipCoinUserInfo(), { username });
    const data = server.findPlayer(username)?.seen;
    // A name that no longer leads to a player still gets a face, with the username alone.
    if (!data) return face;
    const { nickname, headUrl, headIcon, cLv, curTitle, sex } = data;
    return Object.assign(face, { nickname, headUrl, headIcon, cLv, curTitle, sex });
  };

  onRunSettled(server, (player, { type, mates }) => {
    const others = mates.filter((username) => username !== player.username);
    // Each other member counts once: with two others and a friendGold_person of 5 he is owed 10.
    // The guild's and the leader's share are added for elementLord alone.
    const coins =
      others.length * (VQTeamFightSettingTbl.friendGold_person ?? 0) +
      (type === eTeambattleType.elementLord ? guildShare(player, others) + leaderShare(player) : 0);
    const owed = owedTo(player);
    owed.fights.push({ type, mates: others, coins, time: server.now });
    // The second entry is picked before shift removes the first. If the oldest holds 10 coins and
    // the next 6, the next becomes the oldest with 16, and the total owed stays the same.
    while (owed.fights.length > REMEMBERED) owed.fights[1].coins += owed.fights.shift()!.coins;
    player.push(eCmdType.teamFriendshipCoinList, listFor(player));
  });

  /** Members of one guild are owed more for the lord on the map. */
  const guildShare = (player: Player, others: readonly string[]): number => {
    // Without a guild of his own nobody counts, however many others have none either.
    const guild = guildOf(player);
    const members = others.filter((username) => {
      const other = server.findPlayer(username);
      return guild && other && guildOf(other) === guild;
    });
    return members.length * (VQMapBossSetTbl.friendGold_family ?? 0);
  };

  // Leadership is read from his room at the time of settling; if he is in no room by then, the
  // share is 0.
  const leaderShare = (player: Player): number =>
    roomOf(player)?.leader === player.username ? (VQMapBossSetTbl.friendGold_leader ?? 0) : 0;

  server.onCommand(eCmdType.teamFriendshipCoinList, listFor);

  server.onCommand(eCmdType.teamFriendshipCoinGet, (player) => {
    // The sum must be taken before the list is emptied. With nothing owed, grant is not called and
    // the text stays empty.
    const coins = sumOf(player);
    owedTo(player).fights = [];
    return { texts: [coins > 0 ? toJson(grant(player, [[COIN, coins]])) : ""] };
  });
}
