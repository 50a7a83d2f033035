/** What the stones' screens and the server both judge by. */
import { GambleStoneStage } from "../../../../message/enums";
import type {
  GambleSmallStoneData,
  GambleStoneBase,
  GambleStoneGuessData,
} from "../../../../message/vq/gambleStone";
import type { OneRedPacketRainData } from "../../../../message/vq/VQRedPacketMsg";
import { VQGambleStoneSettingTbl, type VQGambleStoneTbl } from "../../../tbl";

const LAST_GOOD_SIGN = 12;
/** A buyer in a hurry still lets every sign be read. */
const LEAST_KNOCK_SECONDS = 2;

/** What a cut has laid bare: whether it speaks for the stone. */
export const isGoodSign = (sign: number): boolean => sign <= LAST_GOOD_SIGN;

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

/** The buyer of a stone that is being cut may not strike it again at once. */
export function whyNoKnock(
  { signs, eT }: Pick<GambleStoneBase, "signs" | "eT">,
  { stonetime }: VQGambleStoneSettingTbl,
  now: number,
): string | undefined {
  const isTooSoon = signs.length > 0 && now < eT - stonetime + LEAST_KNOCK_SECONDS;
  return isTooSoon ? "慢点敲，大家还没看清" : undefined;
}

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

/** It has one a day for everybody. */
export const whyNoSmallStone = ({ str }: Pick<OneRedPacketRainData, "str">): string | undefined =>
  str ? "只能购买一块" : undefined;
