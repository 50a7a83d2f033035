/** What client and server both judge the dog by. Times are the server's seconds. */
import { DogEventEm, enumItemType, VQFurnitureType } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type { partnerDataBase } from "../../../message/vq/friendData";
import type { VQ_PartnerData } from "../../../message/vq/VQPartnerMsg";
import {
  type ItemKey,
  type ItemPair,
  VQItemTbl,
  VQPartnerInteractActiveTbl,
  VQPartnerInteractFoodTbl,
  VQPartnerInteractFurnitureLTbl,
  VQPartnerInteractFurnitureTbl,
  VQPartnerInteractIntimacyTbl,
  VQPartnerInteractMoodTbl,
  VQPartnerInteractSettingTbl,
  VQPartnerInteractShopTbl,
  VQPartnerTurntableAddTbl,
  VQPartnerTurntableAddWeightTbl,
  VQPartnerTurntableSpecialTbl,
  VQPartnerTurntableTbl,
} from "../../tbl";

/** The owner's record, or what a visitor knows of it. */
export type DogRecord = Plain<partnerDataBase> & Partial<Plain<VQ_PartnerData>>;
type OwnDog = Plain<VQ_PartnerData>;
type Clocked = Pick<DogRecord, "giTime" | "dieTime">;

export const MOST_MOOD = 100;
/** A home event travels as its row x 100 + its place in the list; so does a page of the diary. */
export const PLACES = 100;
export const MULTI_DRAW = 10;
const FACTOR = 10_000;

export function dogSettings(): VQPartnerInteractSettingTbl {
  const row = VQPartnerInteractSettingTbl.cfg;
  if (!row) throw new Error("VQPartnerInteractSetting has no row");
  return row;
}

export const isDead = ({ dieTime }: Clocked, now: number): boolean => dieTime > 0 && now >= dieTime;

/** Only his owner can wake him. */
export const whyNoGuest = (dog: Clocked, now: number): string | undefined =>
  isDead(dog, now) ? "他晕倒了，喊他的主人来吧" : undefined;

export const isIll = ({ giTime }: Clocked, now: number): boolean =>
  giTime > 0 && now >= giTime + dogSettings().sick_time;

/** Every so often a friend has a delivery box sent to him, the first one at once. */
export const isBoxDue = ({ mrTime = 0 }: Pick<DogRecord, "mrTime">, now: number): boolean =>
  mrTime === 0 || now > mrTime + dogSettings().pet_mood_time;

/** Nobody praises the same dog twice a day. */
export const whyNoPraise = (hasPraised: boolean): string | undefined =>
  hasPraised ? "今天已经夸过他了" : undefined;

/** Another's dog gets one bite a day. */
export const whyNoBite = (hasHadOne: boolean): string | undefined =>
  hasHadOne ? "今天已经喂过他了" : undefined;

/** Why the wheel's next gift has to wait. */
export function whyNoWheelGift({
  ptAddId,
  ptAddNum,
}: Pick<OwnDog, "ptAddId" | "ptAddNum">): string | undefined {
  const next = VQPartnerTurntableAddTbl.getNextCfg(ptAddId);
  if (!next) return "累计礼领完了";
  return ptAddNum < next.count ? `再转${next.count - ptAddNum}次有礼` : undefined;
}

/** The better his mood, the closer a kindness brings him. */
export function closenessOf(gain: number, mood: number): number {
  const factor = VQPartnerInteractMoodTbl.getCfgByMood(mood)?.degree_of_intimacy ?? FACTOR;
  return (gain * factor) / FACTOR;
}

export const isCure = (item: number): boolean => dogSettings().cure.includes(item);

/** How full he can be made. An ill dog eats little, unless his medicine comes with it. */
export function satietyCeiling(isDogIll: boolean, withCure: boolean): number {
  const { satiety_max, satiety_sick } = dogSettings();
  return isDogIll && !withCure ? satiety_sick : satiety_max;
}

export const satietyOf = (foods: readonly Readonly<ItemPair>[]): number =>
  foods.reduce(
    (sum, [item, count]) =>
      sum + (VQPartnerInteractFoodTbl.getCfg(Number(item))?.add_satiety ?? 0) * count,
    0,
  );

/** How many of one food he still takes: the last one may be more than he needs. */
export function mostToFeed(item: number, satiety: number, isDogIll: boolean): number {
  const cures = isCure(item);
  const adds = VQPartnerInteractFoodTbl.getCfg(item)?.add_satiety ?? 0;
  if (adds <= 0) return 1;
  const room = satietyCeiling(isDogIll, cures) - satiety;
  return Math.max(Math.ceil(room / adds), Number(cures && isDogIll));
}

/** The row that stands in a place, or the first of its type while none is chosen. */
export function furnitureAt(
  { hfArr }: Pick<DogRecord, "hfArr">,
  type: number,
): VQPartnerInteractFurnitureTbl | undefined {
  const id = hfArr[type];
  if (typeof id !== "number" || id === 0)
    return VQPartnerInteractFurnitureTbl.getArrByType(type)[0];
  return VQPartnerInteractFurnitureTbl.getCfg(id);
}

/** A row of this quality stands for an empty place. */
export const isEmptyPlace = ({ quality }: { quality: number }): boolean => quality === -1;

/** Why the dog would not have this piece yet; empty when he would. */
export const furnitureBar = (
  { condition }: { condition: number | null },
  { iLv }: Pick<OwnDog, "iLv">,
): string => (iLv < (condition ?? 0) ? `和小黄的亲密到${condition}级才能用` : "");

export function isFurnished(dog: Pick<DogRecord, "hfArr">, type: VQFurnitureType): boolean {
  const row = furnitureAt(dog, type);
  return type !== VQFurnitureType.None && row !== undefined && !isEmptyPlace(row);
}

/** How many of an item are of use to him: of a toy one, of furniture one until it is unlocked. */
export function mostOfUse(item: ItemKey, { fIdArr }: Pick<OwnDog, "fIdArr">): number {
  if (VQItemTbl.getCfg(Number(item))?.type !== enumItemType.tp_25) return Infinity;
  const isUnlocked = (id: number) => VQPartnerInteractFurnitureTbl.getCfg(id)?.item_id === item;
  return fIdArr.some(isUnlocked) ? 0 : 1;
}

/** Whether one more would only be sold again. */
export const hasEnoughOf = (
  item: ItemKey,
  { bagData, vq_partner }: Pick<UserDataGS2C, "bagData" | "vq_partner">,
): boolean => bagData.getItemCount(Number(item)) >= mostOfUse(item, vq_partner);

/** What his shop gives for a toy or furniture that he has already: half of what it asks. */
export function sparePrice(item: ItemKey): number {
  const offer = VQPartnerInteractShopTbl.getAllCfg().find(({ itemid }) => itemid[0][0] === item);
  return Math.floor((offer?.cost[0][1] ?? 0) / 2);
}

export const splendourOf = ({ fIdArr }: Pick<OwnDog, "fIdArr">): number =>
  fIdArr.reduce(
    (sum, id) => sum + (VQPartnerInteractFurnitureTbl.getCfg(id)?.furniture_value ?? 0),
    0,
  );

/** The next level of splendour; nothing at the top. */
export const nextSplendour = ({
  fLv,
}: Pick<OwnDog, "fLv">): VQPartnerInteractFurnitureLTbl | undefined =>
  VQPartnerInteractFurnitureLTbl.getAllCfg().find(({ id }) => id === fLv + 1);

export const canRaiseSplendour = (dog: Pick<OwnDog, "fIdArr" | "fLv">): boolean =>
  splendourOf(dog) >= (nextSplendour(dog)?.value ?? Infinity);

export function canLevelUp({ iLv, iNum }: Pick<OwnDog, "iLv" | "iNum">): boolean {
  const table = VQPartnerInteractIntimacyTbl;
  return iLv < table.maxLevel && iNum >= table.getNeedExpByLevel(iLv);
}

/** The place in the list of the first event of one of these kinds, or -1. */
export const eventAt = (
  { haArr }: Pick<OwnDog, "haArr">,
  kinds: readonly DogEventEm[],
  furniture?: number,
): number =>
  haArr.findIndex((id) => {
    const row = VQPartnerInteractActiveTbl.getCfg(id);
    return (
      row !== undefined &&
      kinds.includes(row.type) &&
      (furniture === undefined || row.para1 === furniture)
    );
  });

/** He is dirty for as long as he waits for his bath. */
export const wantsBath = (dog: Pick<OwnDog, "haArr">): boolean =>
  eventAt(dog, [DogEventEm.Furniture], VQFurnitureType.Bathtub) >= 0;

/** The first gift for feeding him so often that he has earned and not been given. */
export const dueFeedGift = ({ iLv, fNum, fnArr }: Pick<OwnDog, "iLv" | "fNum" | "fnArr">) =>
  iLv > 0
    ? dogSettings().feed_gifts.find(([times]) => fNum >= times && !fnArr.includes(times))
    : undefined;

/** Of the wheel: turns since each kind last came. */
export type Misses = Readonly<Record<string, number>>;

/** A kind grows likelier with each turn that misses it. */
export function weightOn({ type, weight }: VQPartnerTurntableTbl, misses: Misses): number {
  const bonus = VQPartnerTurntableAddWeightTbl.getCfg(type)?.type_weight ?? 0;
  return weight + bonus * (misses[type] ?? 0);
}

export function afterHit(hit: VQPartnerTurntableTbl, misses: Misses): Record<string, number> {
  const next: Record<string, number> = {};
  for (const { type } of VQPartnerTurntableTbl.rows) next[type] = (misses[type] ?? 0) + 1;
  next[hit.type] = 0;
  return next;
}

/** The prize that this turn is sure to bring, if any. */
export const surePrize = (turn: number) =>
  VQPartnerTurntableSpecialTbl.getAllCfg().find(({ number }) => number === turn);
