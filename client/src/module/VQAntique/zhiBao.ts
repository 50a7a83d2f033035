/** What the screens of top treasures draw and compare alike. */
import { timer, type UIList } from "../../../../engine";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import type { PropRow, StarEffect } from "../../../res/ui/VQAntique/parts";
import { VQArtifactStarLvTbl, VQArtifactTbl, VQPrivilegeTbl, VQPropTbl } from "../../tbl";
import { pieceProps } from "./rules";

/** Of a star beside a privilege. */
const STAR_WIDTH = 40;

export enum ZhiBaoDiffType {
  None = 0,
  SmallStar = 1,
  BigStar = 2,
}

/** Can be combined. */
export enum ZhiBaoAnimFlags {
  None = 0,
  BigStar = 1,
  Props = 2,
}

export const bigStarsAt = (id: number, star: number): number =>
  VQArtifactStarLvTbl.getCfgByArtifactId(id, star)?.type3_star ?? 0;

/** The small stars since the last big one. */
export function getZhiBaoSmallStarCount({
  id,
  star,
}: Pick<OneArtifactData, "id" | "star">): number {
  const big = bigStarsAt(id, star);
  let count = 0;
  while (count < star && bigStarsAt(id, star - count - 1) === big) count++;
  return count;
}

/** So many flames make the next big star; 0 at the top. */
export function flamesToBigStar({ id, star }: Pick<OneArtifactData, "id" | "star">): number {
  const most = VQArtifactTbl.getCfg(id)?.max_star ?? 0;
  const big = bigStarsAt(id, star);
  for (let next = star + 1; next <= most; next++)
    if (bigStarsAt(id, next) !== big) return next - star + getZhiBaoSmallStarCount({ id, star });
  return 0;
}

export function diffZhiBao(
  previous: Pick<OneArtifactData, "id" | "star">,
  current: Pick<OneArtifactData, "id" | "star">,
): ZhiBaoDiffType {
  if (previous.star === current.star) return ZhiBaoDiffType.None;
  return bigStarsAt(previous.id, previous.star) === bigStarsAt(current.id, current.star)
    ? ZhiBaoDiffType.SmallStar
    : ZhiBaoDiffType.BigStar;
}

/** A privilege, and the stars that it asks for. */
export function showStarEffect(cell: StarEffect, id: number, count: number, isLit: boolean): void {
  cell.m_title.text = VQPrivilegeTbl.getCfg(id)?.desc ?? "";
  cell.m_lit.selectedIndex = Number(isLit);
  cell.m_stars.set({ count, value: isLit ? count : 0, width: count * STAR_WIDTH });
}

/**
 * The row's privileges, lit up to the big stars: the newest of them and the next to come are in view. The
 * newest flares up after the delay.
 */
export function showZhiBaoStarEffectItems(
  list: UIList<StarEffect>,
  row: VQArtifactTbl,
  bigStars: number,
  animated = false,
  delayMs = 0,
): void {
  list.setData(row.star_skill ?? [], (id, cell, index) => {
    showStarEffect(cell, id, index + 1, bigStars >= index + 1);
    if (animated && index === bigStars - 1)
      timer.once(delayMs, cell, () => cell.isDisposed || cell.m_rise.play());
  });
  list.leadTo(Math.min(bigStars, list.numItems - 1), `${row.id} ${bigStars}`);
}

/** With `animated` the attributes rise that the last star, or the awakening, has raised. */
export function showZhiBaoProps(
  list: UIList<PropRow>,
  id: number,
  star: number,
  animated = false,
  isAwakening = false,
): void {
  const piece = { id, star, lv: 0, score: 100, isAwakening };
  const last = isAwakening ? { isAwakening: false } : { star: star - 1 };
  const before = new Map(animated ? pieceProps({ ...piece, ...last }) : []);
  list.setData(pieceProps(piece), ([key, value], cell) => {
    const rises = animated && value > (before.get(key) ?? 0);
    cell.m_title.text = VQPropTbl.getName(key);
    cell.m_value.text = VQPropTbl.convertPropValueToText(key, value);
    cell.m_arrow.selectedIndex = rises ? 2 : 0;
    if (rises) cell.m_rise.play();
  });
}
