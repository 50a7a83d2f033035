import { toJson } from "../../../client/message/commands";
import { enumInvZ7Z8Str } from "../../../client/message/enums";
import { mergePairs } from "../../../client/src/module/item/rules";
import { type DrawRecord } from "../../../client/src/module/VQActivityDraws/rules";
import { VQItemTbl } from "../../../client/src/tbl";
import { alarm } from "../../alarm";
import { drawByWeights, grant, pay, times } from "../../players";
import type { Rewards } from "../../players/finds";
import { Refused, refuse } from "../../refuse";
import { broadcast } from "../chat/lines";
import type { Activity, Entry } from "./Activity";
import type { ActivityKind } from "./kinds";

const TURNS = [1, 10];
const MOST_RECORDS = 40;
/** The finest prizes are told to everybody, once the page's own play is over. */
const FINE = 6;
const PRIZE_NOTICE = 3600;
const PLAY_SECONDS = 15;

const tellPrize = alarm<[nickname: string, activity: string, prize: string]>(
  "activityPrize",
  (server, values) => broadcast(server, PRIZE_NOTICE, ...values),
);

/** One draw or ten. */
export const turnsIn = (text: string): number =>
  TURNS.find((one) => one === Number(text || 1)) ?? refuse(Refused.BadRequest);

/** Takes the price of the draws, and shows nothing of it. */
export function payForDraws({ player, isOver }: Activity, cost: Rewards): void {
  if (isOver) refuse(Refused.Ended);
  player.send(pay(player, cost));
}

/** Gives what was drawn. The page shows it when its own play is over. */
export function giveDrawn(
  { player, id, held, row }: Activity,
  prizes: Rewards,
  tag = `${enumInvZ7Z8Str.activityDraw}${id}`,
): void {
  player.send(grant(player, prizes, tag));
  const { server, data } = player;
  const fine = (prizes ?? [])
    .flatMap(([key]) => VQItemTbl.getCfg(Number(key)) ?? [])
    .find(({ quality }) => quality >= FINE);
  if (fine) tellPrize(server, server.now + PLAY_SECONDS, [data.nickname, row.name, fine.name]);
  const line: DrawRecord = [player.server.now, mergePairs(prizes ?? [])];
  held.records = [line, ...held.records].slice(0, MOST_RECORDS);
}

export const recordsOf = ({ held }: Activity): string => toJson(held.records);

/** The wheel: `bonus` are its cells, `limit` their weights. The page hears the last cell of the turns. */
export const drawWheel: ActivityKind = {
  act(activity, entry: Entry, { text }) {
    const turns = turnsIn(text);
    const { bonus, cost, limit } = entry.row;
    if (!bonus || !Array.isArray(limit)) refuse(Refused.BadRequest);
    payForDraws(activity, times(cost?.slice(0, 1), turns));
    const { chance } = activity.player;
    const cells = Array.from({ length: turns }, () =>
      drawByWeights(chance, [...bonus.keys()], limit),
    );
    activity.set(entry, { count: entry.data.count + turns });
    activity.setAll({ allCount: activity.data.allCount + turns });
    giveDrawn(
      activity,
      cells.map((cell) => bonus[cell]),
    );
    return String(cells.at(-1));
  },
};
