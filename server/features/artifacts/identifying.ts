import { ArtifactType, IdentifyAction, ServerCounter } from "../../../client/message/enums";
import type { OneArtifactData } from "../../../client/message/game/OneArtifactData";
import { PERFECT, whyNoOtherLook } from "../../../client/src/module/VQGetNewArtifact/rules";
import { MIRROR, worthOf } from "../../../client/src/module/VQAntique/rules";
import {
  type ItemPair,
  VQArtifactIntegrityTbl,
  VQArtifactSignTbl,
  VQArtifactTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { count, pay } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState } from "../../state";

const WHOLE = 10_000;
/** `VQArtifactSign.type` of the marks that any piece may have. */
const GENERAL_SIGN = 1;

const findsOf = playerState("artifacts", () => ({
  /** Identifications by artifact. */
  byPiece: {} as Record<number, number>,
  /** Those whose waiting result came from a mirror: there is no copy to spare. */
  mirrored: [] as number[],
}));

/** Draws integrity and marks for a copy. The result waits until it is collected. */
export function identify(player: Player, piece: OneArtifactData, action: number): void {
  const row = VQArtifactTbl.getCfg(piece.id) ?? refuse(Refused.BadRequest);
  const isAgain = action === IdentifyAction.Again;
  if (!isAgain && action !== IdentifyAction.Identify) refuse(Refused.BadRequest);
  if (row.type !== ArtifactType.Normal || piece.oldScore > -1) refuse(Refused.BadRequest);
  if (isAgain ? piece.num > 0 || piece.score <= 0 : piece.num <= 0) refuse(Refused.ConditionUnmet);
  if (isAgain) refuseIf(whyNoOtherLook(piece));
  const finds = findsOf(player);
  if (isAgain) {
    player.send(pay(player, [MIRROR]));
    finds.mirrored.push(piece.id);
  } else piece.num--;

  const before = finds.byPiece[piece.id] ?? 0;
  finds.byPiece[piece.id] = before + 1;
  piece.oldScore = piece.score;
  piece.oldPrice = piece.price;
  if (before === 0) firstLook(player, piece, row);
  else {
    const range = VQArtifactIntegrityTbl.getCfgByFinds(row.quality, before);
    if (range) {
      piece.score = player.chance.int(range.minIntegrity, range.maxIntegrity);
      addSign(player, piece, row, range, range.getSign);
    }
  }
  piece.price = worthOf(piece);
  count(player, ServerCounter.ArtifactsIdentified);
}

/**
 * Keeps the better of two copies; the other falls to fragments. Pieces that nobody identifies are
 * looked at and collected in one. Gives the gains.
 */
export function collect(player: Player, piece: OneArtifactData): ItemPair[] {
  const row = VQArtifactTbl.getCfg(piece.id) ?? refuse(Refused.BadRequest);
  if (row.type !== ArtifactType.Normal) {
    if (piece.num <= 0) refuse(Refused.AlreadyClaimed);
    const spare = piece.score > 0 ? piece.num : piece.num - 1;
    const gains = piece.score > 0 ? [] : row.getReward;
    if (piece.score <= 0) firstLook(player, piece, row);
    piece.num = 0;
    return [...gains, ...fragments(row, spare)];
  }

  if (piece.oldScore < 0) refuse(Refused.AlreadyClaimed);
  const isFirst = piece.oldScore === 0;
  piece.score = Math.max(piece.score, piece.oldScore);
  piece.oldScore = -1;
  const { mirrored } = findsOf(player);
  const at = mirrored.indexOf(piece.id);
  if (at >= 0) mirrored.splice(at, 1);
  if (isFirst) return row.getReward;
  return at >= 0 ? [] : fragments(row, 1);
}

const fragments = (row: VQArtifactTbl, copies: number): ItemPair[] =>
  copies > 0 ? [[row.fragId, row.fragNum * copies]] : [];

function firstLook({ chance }: Player, piece: OneArtifactData, row: VQArtifactTbl): void {
  piece.score = row.firstIntegrity ? chance.int(...row.firstIntegrity) : PERFECT;
  piece.signs = [...(row.firstSign ?? [])];
}

/** A new star may bring to light what nobody had noticed. */
export function lookCloser(player: Player, piece: OneArtifactData): void {
  const row = VQArtifactTbl.getCfg(piece.id);
  const finds = findsOf(player).byPiece[piece.id] ?? 0;
  const range = row && VQArtifactIntegrityTbl.getCfgByFinds(row.quality, finds);
  if (range) addSign(player, piece, row, range, range.lvSign);
}

/**
 * The first mark came with the piece itself; the row tells how many more there may be, and how good.
 * None goes again, so a late one never lowers the worth.
 */
function addSign(
  { chance }: Player,
  piece: OneArtifactData,
  row: VQArtifactTbl,
  range: VQArtifactIntegrityTbl,
  odds: number,
): void {
  const more = piece.signs.length - (row.firstSign?.length ?? 0);
  if (more >= range.sign) return;
  if (more >= range.minSign && chance.random() * WHOLE >= odds) return;
  const best = Math.max(...range.qualitySign);
  const general = VQArtifactSignTbl.getAllCfg()
    .filter(({ type, quality }) => row.generalSign && type === GENERAL_SIGN && quality <= best)
    .map(({ id }) => id);
  const fresh = [...general, ...(row.sign ?? [])].filter(
    (id) => !piece.signs.includes(id) && (VQArtifactSignTbl.getCfg(id)?.mult ?? 0) >= WHOLE,
  );
  if (fresh.length > 0) piece.signs.push(chance.pick(fresh));
}
