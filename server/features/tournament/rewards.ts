/** What the tournament pays besides the guesses, and the thumbs-up. */
import type { cTournamentUser } from "../../../client/message/vq/tournamentData";
import { joinReward } from "../../../client/src/module/VQGongFu/rules";
import { type ItemPair, VQGongFuTbl } from "../../../client/src/tbl";
import { Chance } from "../../../engine/core";
import { FighterState } from "../../../client/message/enums";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { endBets } from "./bets";
import { placeOf, townsfolk, type Week } from "./week";

/** Of a week; each is thanked for. */
const MOST_PRAISES = 5;
/** For each win. */
const MOST_CLAPS = 3;
const [JOINED_MAIL, WON_MAIL, LOST_MAIL] = [4000, 4001, 4002];
const DIVISION_NAMES = ["云灯区", "楼灯区", "街灯区"];
/** For who has won most in the first division: the title goes with it. */
const CHAMPION_BADGE: ItemPair = [7806, 1];

export const visitOf = playerState("tournamentVisit", () => ({
  praised: [] as string[],
  isOwnTaken: false,
  isTownsTaken: false,
}));

export function praise(player: Player, week: Week, username: string) {
  const { praised } = visitOf(player);
  if (!placeOf(week, username)) refuse(Refused.NoSuchPlayer);
  if (praised.includes(username)) refuse("已经给他鼓过掌了");
  if (praised.length >= MOST_PRAISES) refuse("手都拍红了，下周再来");
  praised.push(username);
  week.praises[username] = (week.praises[username] ?? 0) + 1;
  return grant(player, VQGongFuTbl.getCfg()?.worship_reward ?? []);
}

/** What the stands clap after a division's last fight: the more, the more somebody has won. */
export function applaud({ begun, bouts, entrants, praises }: Week, qu: number): void {
  const chance = new Chance().seed(begun + qu);
  const { blueList = [], redList = [] } = entrants[qu] ?? {};
  const state = bouts[qu]?.at(-1)?.state ?? {};
  for (const { username } of [...blueList, ...redList]) {
    const wins = state[username]?.[1] ?? 0;
    if (wins > 0)
      praises[username] = (praises[username] ?? 0) + chance.int(wins, MOST_CLAPS * wins);
  }
}

export function isWeekOver({ isOver }: Week): boolean {
  return isOver.every(Boolean);
}

/** The points of the blue and the red side. */
export function totals({ bouts }: Week): [blue: number, red: number] {
  const last = Object.values(bouts).flatMap((list) => list.at(-1) ?? []);
  const sum = (key: "scoreA" | "scoreB") => last.reduce((all, match) => all + match[key][0], 0);
  return [sum("scoreA"), sum("scoreB")];
}

export function hasTownWon(week: Week): boolean {
  const [blue, red] = totals(week);
  return blue >= red;
}

export function rewardOf(week: Week, { username }: Player): ItemPair[] | undefined {
  const place = placeOf(week, username);
  return place && joinReward(place.at, week.bouts[place.qu]?.at(-1)?.state[username]?.[0]);
}

/** For everybody in the town. */
export function townReward(week: Week): ItemPair[] {
  const row = VQGongFuTbl.getCfg();
  return (hasTownWon(week) ? row?.win_reward : row?.defeat_reward) ?? [];
}

/** What has not been claimed by the next Monday comes by mail. */
export function payWeek(server: GameServer, week: Week): void {
  const champion = championOf(week);
  for (const player of townsfolk(server)) {
    const visit = visitOf(player);
    endBets(player);
    if (isWeekOver(week)) {
      const place = placeOf(week, player.username);
      const own = visit.isOwnTaken ? [] : (rewardOf(week, player) ?? []);
      if (player.username === champion) own.push(CHAMPION_BADGE);
      const values = [DIVISION_NAMES[(place?.qu ?? 1) - 1]];
      if (own.length > 0) sendMail(player, JOINED_MAIL, { values, reward: own, isPaid: false });
      const mail = hasTownWon(week) ? WON_MAIL : LOST_MAIL;
      if (!visit.isTownsTaken) sendMail(player, mail, { reward: townReward(week), isPaid: false });
    }
    Object.assign(visit, { praised: [], isOwnTaken: false, isTownsTaken: false });
  }
}

/** Who has won most in the first division and was never beaten; of equals, the stronger. */
export function championOf({ bouts, entrants }: Week): string | undefined {
  const { blueList = [], redList = [] } = entrants[1] ?? {};
  const state = bouts[1]?.at(-1)?.state ?? {};
  const winsOf = ({ username }: cTournamentUser) => state[username]?.[1] ?? 0;
  return [...blueList, ...redList]
    .filter(({ username }) => state[username]?.[0] === FighterState.Won)
    .sort((a, b) => winsOf(b) - winsOf(a) || b.combatPower - a.combatPower)
    .at(0)?.username;
}
