/** What the stones' screens and the server both judge by. */
import { GambleStoneStage } from "../../../message/enums";
import type {
  GambleDay,
  GambleSmallStoneData,
  GambleStoneBase,
  GambleStoneGuessData,
} from "../../../message/vq/gambleStone";
import type { OneRedPacketRainData } from "../../../message/vq/VQRedPacketMsg";
import { VQGambleSettingTbl, VQGambleStoneSettingTbl, type VQGambleStoneTbl } from "../../tbl";
import { dayNumber, dayStart, SECONDS_PER_DAY, weekday } from "../../utils/calendar";

const DAYS_LOOKED_AHEAD = 14;

/** A server's first days have a plan of their own; the weekdays follow. */
function planned(
  openedAt: number,
  time: number,
  [firstDays, firstSets]: [number[], number[]],
  [weekdays, weekSets]: [number[], number[]],
): GambleDay | undefined {
  const plan = VQGambleSettingTbl.getCfg();
  if (!plan) return undefined;
  const day = dayNumber(openedAt, time);
  if (day < plan.first_open_day) return undefined;
  const isFirst = day <= Math.max(...plan.gamble_first, ...plan.auction_first);
  const setId = isFirst
    ? firstSets[firstDays.indexOf(day)]
    : weekSets[weekdays.indexOf(weekday(time))];
  return setId ? { crossServer: plan.server > 1, setId } : undefined;
}

/** The live stones of the day that holds `time`, if there are any. */
export function gamblingOn(openedAt: number, time: number): GambleDay | undefined {
  const plan = VQGambleSettingTbl.getCfg();
  if (!plan) return undefined;
  const { gamble_first, gamble_first_setid, gamble_server, gamble_server_setid } = plan;
  return planned(
    openedAt,
    time,
    [gamble_first, gamble_first_setid],
    [gamble_server, gamble_server_setid],
  );
}

/** When live stones next begin; 0 if none are planned. */
export function nextOpening(openedAt: number, now: number): number {
  for (let day = 0; day < DAYS_LOOKED_AHEAD; day++) {
    const midnight = dayStart(now) + day * SECONDS_PER_DAY;
    const event = gamblingOn(openedAt, midnight);
    const openings = event ? settingsOf(event.setId).opentime : [];
    const next = openings.map(([second]) => midnight + second).find((time) => time > now);
    if (next) return next;
  }
  return 0;
}

/** The stone auction of the day that holds `time`, if there is one. */
export function auctionOn(openedAt: number, time: number): GambleDay | undefined {
  const plan = VQGambleSettingTbl.getCfg();
  if (!plan) return undefined;
  const { auction_first, auction_first_setid, auction_server, auction_server_setid } = plan;
  return planned(
    openedAt,
    time,
    [auction_first, auction_first_setid],
    [auction_server, auction_server_setid],
  );
}

/** A set's settings. Those of the first also serve a day without live stones. */
export const settingsOf = (setId = 0): VQGambleStoneSettingTbl =>
  VQGambleStoneSettingTbl.getCfg(setId) ?? VQGambleStoneSettingTbl.getAllCfg()[0];

/** A stone's number within its day, from 0: the third part of its id. Players count from 1. */
export const stoneNumber = ({ stoneId }: { stoneId: string }): number =>
  Number(stoneId.split("-")[2]);

/** The price of a stone on sale sinks step by step. */
export function priceAt(
  stone: VQGambleStoneTbl,
  { reducetime }: VQGambleStoneSettingTbl,
  saleStart: number,
  time: number,
): number {
  const steps = Math.max(0, Math.floor((time - saleStart) / reducetime));
  return Math.max(stone.lowestprice, stone.firstprice - steps * stone.onceprice);
}

/** Whether the buyer has his money back. */
export const isGain = ({ jiazhi, buyNum }: Pick<GambleStoneBase, "jiazhi" | "buyNum">): boolean =>
  jiazhi >= buyNum;

export enum Guess {
  None = 0,
  Gain = 1,
  Loss = 2,
}

/** Between the sale and the sign at which the worth begins to show. */
export const takesGuesses = (
  { stage, signs }: Pick<GambleStoneBase, "stage" | "signs">,
  { guessclose }: VQGambleStoneSettingTbl,
): boolean =>
  stage === GambleStoneStage.Wait ||
  (stage === GambleStoneStage.Process && signs.length < guessclose);

/** What it turned out to be is known, and the guess said so. */
export const isRight = (guess: GambleStoneGuessData): boolean =>
  guess.stage >= GambleStoneStage.Show && (guess.val === Guess.Gain) === isGain(guess);

/** `VQGambleJade.id` of a stone that was nothing but stone. */
export const BROKEN = 1;

/** `VQRedEnvelope.type` */
export enum RedEnvelopeType {
  /** The stone pavilion keeps its day's stone in it. */
  TaBaoGe = 99,
}

/** The stone that was bought there, if one was. */
export const pavilionStone = ({
  str,
}: Pick<OneRedPacketRainData, "str">): GambleSmallStoneData | undefined =>
  str ? (JSON.parse(str) as GambleSmallStoneData) : undefined;
