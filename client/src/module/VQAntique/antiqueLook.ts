/** What the screens of artifacts draw alike. */
import { timer, type UILoader } from "../../../../engine";
import { ArtifactType } from "../../../message/enums";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import type { Member, SignTag, StarRow, SuitBlock } from "../../../res/ui/VQAntique/parts";
import { onPaper, qualities } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { ResManager } from "../../manager/ResManager";
import {
  VQArtifactSettingTbl,
  VQArtifactSignTbl,
  VQArtifactStarLvTbl,
  VQArtifactSuitTbl,
  VQArtifactTbl,
  VQPropTbl,
  VQQualityTbl,
} from "../../tbl";
import { type SuitBonus, suitBonuses } from "./rules";

const STARS = 5;
const MULTIPLIER_SHOWN_MS = 1000;
const HIGHEST_TIER = 3;
/** One star of a row springs up after the other. */
const STAR_APART_MS = 60;
/** The grades whose cells glow. */
const GLOWING = [4, 7] as const;
/**
 * Multipliers are stored in ten-thousandths, so a `mult` of 12_500 is written as x1.25.
 */
const WHOLE = 10_000;

/** The colour of a row that is filled again and again: 1 for the first `limit` stars, 2 for the next. */
export function getStarQuality(star: number, limit: number): number {
  // With a limit of 5, stars 1 to 5 give 1 and 6 to 10 give 2. Zero stars still give 1, and a
  // limit of 0 counts as 1, which avoids a division by zero.
  return Math.max(1, Math.ceil(star / Math.max(1, limit)));
}

/**
 * `lit` of `count` stars. Of a row that is filled for a second time, what the new colour has not
 * reached yet keeps the one before.
 */
export function showStarList(
  list: StarRow,
  lit: number,
  count = STARS,
  grade = 1,
  animated = false,
): void {
  // With 7 lit of 5 at grade 2, 7 - 5 * 1 = 2 cells take the new colour. The other three fall to
  // tier 1 and stay lit, because `lit` is above `count`. In a first filling, the cells not reached
  // get tier 0 and are dark.
  const inTier = lit > count ? lit - count * (grade - 1) : lit;
  list.setData(Array.from({ length: count }), (_, star, index) => {
    const isReached = index < inTier;
    const tier = isReached ? grade : grade - 1;
    star.m_lit.selectedIndex = Number(tier > 0 && (isReached || lit > count));
    // Pages count from 0 while tiers count from 1. Tier 0 is held at page 0 instead of -1, and
    // tiers above 3 share the last page.
    star.m_tier.selectedIndex = Math.min(Math.max(tier, 1), HIGHEST_TIER) - 1;
    // The delay is passed in seconds: the star at index 3 starts after 3 * 60 / 1000 = 0.18.
    if (animated && isReached) star.m_t0.play(null, 1, (index * STAR_APART_MS) / 1000);
  });
}

export function showArtifactStar(
  list: StarRow,
  piece: OneArtifactData | null | undefined,
  animated = false,
): void {
  const row = piece && VQArtifactTbl.getCfg(piece.id);
  // Without a piece or its row, the list still gets its five stars, all dark.
  if (!row) return showStarList(list, 0);
  if (row.type === ArtifactType.Best) {
    // For this type the record's star is only a key into the star level table, and `type3_star`
    // there says how many are lit. The grade stays 1, so the row is not filled in further colours.
    const lit = VQArtifactStarLvTbl.getCfgByArtifactId(piece.id, piece.star)?.type3_star ?? 0;
    return showStarList(list, lit, row.limit_star, 1, animated);
  }
  const grade = getStarQuality(piece.star, row.limit_star);
  showStarList(list, piece.star, row.limit_star, grade, animated);
}

/** The light around a cell's picture, for the grades that have one. */
export function showArtifactEffects(
  cell: { m_effect: UILoader; m_effectBg: UILoader },
  grade: number,
): void {
  // Both ends belong to the range: grades 4, 5, 6 and 7 glow.
  const glows = grade >= GLOWING[0] && grade <= GLOWING[1];
  const from = `ui://VQEffectAntiqueBagQuality${grade}/`;
  cell.m_effect.url = glows ? `${from}EffQuality` : "";
  cell.m_effectBg.url = glows ? `${from}EffQuality_2` : "";
}

export function showAntiqueSign(id: number, tag: SignTag, withMultiplier = true): void {
  const row = VQArtifactSignTbl.getCfg(id);
  // An unknown id leaves the tag as it was, including whatever it showed before.
  if (!row) return;
  tag.m_quality.selectedIndex = row.quality - 1;
  tag.m_title.text = row.desc;
  tag.m_mult.text = withMultiplier ? `x${row.mult / WHOLE}` : "";
}

/** One of the marks of a piece. With `animated` the newest, which is the last, springs in. */
export function showSignRow(
  signs: readonly number[],
  index: number,
  tag: SignTag,
  animated: boolean,
): void {
  showAntiqueSign(signs[index], tag);
  // An earlier run on the same tag may have hidden its multiplier, so it is shown again before the
  // early return.
  tag.m_mult.visible = true;
  if (!animated || index !== signs.length - 1) return;
  // The timer fires a second after the animation ends. By then the tag may be disposed, and its
  // children must not be touched.
  const hide = () => tag.isDisposed || (tag.m_mult.visible = false);
  tag.m_t0.play(() => timer.once(MULTIPLIER_SHOWN_MS, tag, hide));
}

/** 0 is no suit. */
export function showSuit(suitId: number, block: SuitBlock, shown = 0): void {
  const suit = VQArtifactSuitTbl.getCfg(suitId);
  // Set before the early return, so that a block without a suit switches to its empty page.
  block.m_has.selectedIndex = Number(!!suit);
  if (!suit) return;
  const { artifactArr } = DC.selfVo.vq_artifact;
  // Counted by the presence of a record, so further copies of one piece add nothing.
  const held = suit.artifact.filter((id) => id in artifactArr).length;
  block.m_lab_name.text = `${suit.name}  ${held}/${suit.artifact.length}`;
  block.m_list.setData(suit.artifact, (id, cell) => {
    showMember(cell, id, shown);
    const grade = VQQualityTbl.getRealQuality(VQArtifactTbl.getCfg(id)?.quality ?? 100);
    cell.m_title.set({ stroke: 0, color: qualities[grade as keyof typeof qualities].onPaper });
  });
  block.m_lab_effDesc.text = suitBonuses(suit, DC.selfVo.vq_artifact)
    .map((bonus) =>
      bonus.isActive ? `[color=${onPaper.gain}]${told(bonus)}[/color]` : told(bonus),
    )
    .join("\n");
}

export function showMember(cell: Member, id: number, shown = 0): void {
  const row = VQArtifactTbl.getCfg(id);
  const isOwned = id in DC.selfVo.vq_artifact.artifactArr;
  // 0 is not owned, 1 is owned, 2 is owned and the one being shown. The selection mark below
  // ignores ownership, so a missing piece can be marked too.
  cell.m_style.selectedIndex = isOwned ? (id === shown ? 2 : 1) : 0;
  cell.m_item.setData(id);
  cell.m_item.m_state.selectedPage = isOwned ? "normal" : "locked";
  cell.m_item.m_select.visible = id === shown;
  ResManager.setLabWithQuality(cell.m_title, row?.quality ?? 100, row?.name ?? "");
}

/**
 * The wording of each condition; `whole` and `awake` have no number to tell and ignore `need`.
 */
const ASKS: Record<SuitBonus["kind"], (need: number) => string> = {
  whole: () => "凑齐",
  integrity: (need) => `完整度都到${need}`,
  stars: (need) => `合计${need}星`,
  awake: () => "全部开光",
};

export const told = ({ kind, need, props }: SuitBonus): string =>
  `${ASKS[kind](need)}：${VQPropTbl.getDesc(props)}`;

/**
 * Regions count from 1 and the names from 0. A region outside the list gives an empty name.
 */
export const regionName = (region: number): string =>
  VQArtifactSettingTbl.getCfg(1)?.regionName[region - 1] ?? "";

type Label = { text: string; color: string };

export function showName(label: Label, id: number): void {
  const row = VQArtifactTbl.getCfg(id);
  label.text = row?.name ?? "";
  label.color = VQQualityTbl.getColor(row?.quality ?? 100);
}

export function showNameOnPaper(label: Label, id: number): void {
  const row = VQArtifactTbl.getCfg(id);
  label.text = row?.name ?? "";
  // Without a quality row the label keeps the colour it already has.
  label.color = VQQualityTbl.getCfg(row?.quality ?? 100)?.stroke2 ?? label.color;
}
