/** What client and server both judge artifacts by. */
import { ArtifactType } from "../../../message/enums";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import type { ArtifactUserData } from "../../../message/vq/VQArtifactMsg";
import {
  type AttrPair,
  type ItemPair,
  VQAntiqueSysSettingTbl,
  VQAntiqueTbl,
  VQArtifactAwakeningTbl,
  VQArtifactLvTbl,
  VQArtifactSettingTbl,
  VQArtifactSignTbl,
  VQArtifactSkillLvTbl,
  VQArtifactStarLvTbl,
  VQArtifactSuitTbl,
  VQArtifactTbl,
  VQLingBaoTbl,
  VQQualityTbl,
} from "../../tbl";
import { propBAdd2A, sumProps, WHOLE } from "../VQProp/attributes";

/** In `sp_cost`: the piece's own fragment. */
const OWN_FRAGMENT = "0";
/** A piece in splinters still gives half of what a whole one does. */
const LEAST_SHARE = 50;
/** Serves every lingbao, whatever its quality. */
const LINGBAO_FRAGMENT = 620;
/** The mirror with which a piece is identified once more. */
export const MIRROR: ItemPair = [633, 1];

export type Artifacts = Pick<ArtifactUserData, "artifactArr" | "suitDic">;
type Piece = Pick<OneArtifactData, "id" | "star" | "lv" | "score" | "isAwakening">;
type Priced = Piece & Pick<OneArtifactData, "signs">;

/** Copies wait for their identification, or its result for being collected. */
export const isWaiting = ({ num, oldScore }: OneArtifactData): boolean => oldScore > -1 || num > 0;

/** While a result waits, the better of the two copies counts. */
export const keptScore = ({ score, oldScore }: OneArtifactData): number =>
  Math.max(score, oldScore);

export const levelRowOf = ({ id, lv }: Pick<Piece, "id" | "lv">, added = 0) =>
  VQArtifactLvTbl.getCfgByArtifactId(id, lv + added);

export function starRowOf({ id, star }: Pick<Piece, "id" | "star">, added = 0) {
  const most = VQArtifactTbl.getCfg(id)?.max_star ?? 0;
  return star + added > most ? undefined : VQArtifactStarLvTbl.getCfgByArtifactId(id, star + added);
}

/** What the piece gives to the hero: nothing until it is identified, and nothing beyond its top. */
export function pieceProps(piece: Piece, addedLv = 0, addedStar = 0): AttrPair[] {
  const row = VQArtifactTbl.getCfg(piece.id);
  const star = starRowOf(piece, addedStar);
  const level = levelRowOf(piece, addedLv);
  if (!row || !star || piece.score <= 0 || (addedLv > 0 && !level)) return [];
  const raised = level?.props.map(([key, value]): AttrPair => [
    key,
    (value * (WHOLE + star.propsUp)) / WHOLE,
  ]);
  const awakened = piece.isAwakening
    ? VQArtifactAwakeningTbl.getCfgByQuality(row.quality)?.awakening_props
    : undefined;
  const share = (LEAST_SHARE + piece.score / 2) / 100;
  return sumProps([raised, star.props, awakened])
    .filter(([key]) => row.prop.includes(key))
    .map(([key, value]) => [key, Math.max(1, Math.round(value * share))]);
}

/** The same for one that may wait for its result. */
export const keptProps = (piece: OneArtifactData, addedLv = 0, addedStar = 0): AttrPair[] =>
  pieceProps({ ...piece, score: keptScore(piece) }, addedLv, addedStar);

export function worthOf(piece: Priced): number {
  const row = VQArtifactTbl.getCfg(piece.id);
  if (!row) return 0;
  const marks = piece.signs.reduce(
    (product, id) => (product * (VQArtifactSignTbl.getCfg(id)?.mult ?? WHOLE)) / WHOLE,
    1,
  );
  const growth =
    WHOLE +
    (starRowOf(piece)?.valueAddRate ?? 0) +
    (levelRowOf(piece)?.valueUp ?? 0) +
    (piece.isAwakening
      ? (VQArtifactAwakeningTbl.getCfgByQuality(row.quality)?.valueAddRate ?? 0)
      : 0);
  return Math.round((row.value * piece.score * marks * growth) / 100 / WHOLE);
}

export function levelCost(piece: Piece): ItemPair[] {
  return isRaisable(piece, ArtifactType.Normal) ? (levelRowOf(piece, 1)?.cost ?? []) : [];
}

/** Empty at the top, and for a piece that is only shown. */
export function starCost(piece: Piece): ItemPair[] {
  if (!isRaisable(piece, ArtifactType.Normal, ArtifactType.Best)) return [];
  const row = starRowOf(piece, 1);
  return row ? withOwnFragments(piece.id, row.cost, row.sp_cost) : [];
}

/** Empty while the piece lacks stars, and once it is awake. */
export function awakeningCost(piece: Piece): ItemPair[] {
  const row = VQArtifactAwakeningTbl.getCfgByQuality(VQArtifactTbl.getCfg(piece.id)?.quality ?? 0);
  if (!row || piece.isAwakening || piece.star < row.star) return [];
  if (!isRaisable(piece, ArtifactType.Normal, ArtifactType.Best)) return [];
  return withOwnFragments(piece.id, row.awakening_cost, row.sp_awakening_cost);
}

/** The role grade that the next level asks for. */
export const gradeForLevel = (piece: Piece): number => levelRowOf(piece, 1)?.lvLimit ?? 0;

function isRaisable({ id, score }: Piece, ...types: ArtifactType[]): boolean {
  return score > 0 && types.includes(VQArtifactTbl.getCfg(id)?.type ?? 0);
}

function withOwnFragments(id: number, ...costs: (ItemPair[] | null)[]): ItemPair[] {
  const fragId = VQArtifactTbl.getCfg(id)?.fragId ?? 0;
  return costs
    .flatMap((cost) => cost ?? [])
    .map(([key, amount]) => [String(key) === OWN_FRAGMENT ? fragId : key, amount]);
}

const fragmentFor = (quality: number, rows: readonly (readonly number[])[] = []): number =>
  rows.find(([grade]) => grade === VQQualityTbl.getRealQuality(quality))?.[1] ?? 0;

/** The fragment that stands in for those of any artifact of the quality; 0 if there is none. */
export const generalFragmentOf = (quality: number): number =>
  fragmentFor(quality, VQArtifactSettingTbl.getCfg(1)?.generalFrag);

/** Of an artifact, a magic weapon or a lingbao: its own fragment, and the general one that turns into it. */
export function fragmentsOf(id: number): { own: number; general: number } | undefined {
  const weapon = VQAntiqueTbl.getCfg(id);
  if (weapon)
    return {
      own: weapon.fragId,
      general: fragmentFor(weapon.quality, VQAntiqueSysSettingTbl.getCfg()?.generalFrag),
    };
  const lingbao = VQLingBaoTbl.getCfg(id);
  if (lingbao) return { own: lingbao.fragId, general: LINGBAO_FRAGMENT };
  const artifact = VQArtifactTbl.getCfg(id);
  return artifact && { own: artifact.fragId, general: generalFragmentOf(artifact.quality) };
}

export interface SuitState {
  pieces: OneArtifactData[];
  isWhole: boolean;
  minScore: number;
  stars: number;
  isAwake: boolean;
}

/** A piece that only tells its story stays as it was found: it holds its suit back in nothing. */
export function suitState(suit: VQArtifactSuitTbl, { artifactArr }: Artifacts): SuitState {
  const pieces = suit.artifact.flatMap((id) => artifactArr[id] ?? []);
  const isWhole = pieces.length > 0 && pieces.length === suit.artifact.length;
  const rising = pieces.filter(({ id }) => VQArtifactTbl.getCfg(id)?.type !== ArtifactType.Story);
  return {
    pieces,
    isWhole,
    minScore: isWhole ? Math.min(...rising.map(keptScore)) : 0,
    stars: pieces.reduce((sum, { star }) => sum + star, 0),
    isAwake: isWhole && rising.every(({ isAwakening }) => isAwakening),
  };
}

/** A suit's bonuses, each with what it asks for. */
export interface SuitBonus {
  kind: "whole" | "integrity" | "stars" | "awake";
  need: number;
  props: AttrPair[];
  isActive: boolean;
}

export function suitBonuses(suit: VQArtifactSuitTbl, record: Artifacts): SuitBonus[] {
  const { isWhole, minScore, stars, isAwake } = suitState(suit, record);
  const byScore = [suit.suitEffect1, suit.suitEffect2, suit.suitEffect3];
  return [
    { kind: "whole", need: suit.artifact.length, props: suit.suitProps, isActive: isWhole },
    ...byScore.map(([need, props]): SuitBonus => ({
      kind: "integrity",
      need,
      props,
      isActive: isWhole && minScore >= need,
    })),
    ...suit.starEffect.map(([need, props]): SuitBonus => ({
      kind: "stars",
      need,
      props,
      isActive: isWhole && stars >= need,
    })),
    { kind: "awake", need: suit.artifact.length, props: suit.suitEffect99, isActive: isAwake },
  ];
}

/** All that the collection gives to the hero. */
export function collectionProps(record: Artifacts): AttrPair[] {
  const sum: AttrPair[] = [];
  for (const piece of Object.values(record.artifactArr)) propBAdd2A(sum, keptProps(piece));
  for (const suit of VQArtifactSuitTbl.getAllCfg())
    for (const { isActive, props } of suitBonuses(suit, record))
      if (isActive) propBAdd2A(sum, props);
  return sum;
}

export const collectionWorth = ({ artifactArr }: Artifacts): number =>
  Object.values(artifactArr).reduce(
    (sum, piece) => sum + worthOf({ ...piece, score: keptScore(piece) }),
    0,
  );

/** The level of a wall skill that a collection of such worth allows. */
export function skillLevelFor(row: VQArtifactSkillLvTbl, worth: number, grade: number): number {
  return grade < row.unlockLv ? 0 : row.unlockValue.filter((need) => worth >= need).length;
}

/** The whole suits that feed a wall skill. It first lights up by one of them. */
export const suitsOfSkill = (skillId: number, record: Artifacts): VQArtifactSuitTbl[] =>
  VQArtifactSuitTbl.getAllCfg().filter(
    (suit) => suit.suitEffect0 === skillId && suitState(suit, record).isWhole,
  );

/** A top treasure has a privilege for each of its big stars. */
export const treasurePrivileges = ({ artifactArr }: Artifacts): number[] =>
  Object.values(artifactArr).flatMap(({ id, star }) => {
    const lit = VQArtifactStarLvTbl.getCfgByArtifactId(id, star)?.type3_star ?? 0;
    return VQArtifactTbl.getCfg(id)?.star_skill?.slice(0, lit) ?? [];
  });
