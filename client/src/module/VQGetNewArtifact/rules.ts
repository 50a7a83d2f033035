import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import { VQArtifactIntegrityTbl, VQArtifactTbl } from "../../tbl";
import { isWaiting } from "../VQAntique/rules";

/** The integrity of a piece that lacks nothing. */
export const PERFECT = 100;

/** No copy waits, and a further look would change nothing: it is whole, with all its marks. */
export function whyNoOtherLook(piece: OneArtifactData): string | undefined {
  const { id, score, signs } = piece;
  const row = VQArtifactTbl.getCfg(id);
  const last = row && VQArtifactIntegrityTbl.getCfgByFinds(row.quality, Infinity);
  const most = (row?.firstSign?.length ?? 0) + (last?.sign ?? 0);
  const isSeenThrough = !isWaiting(piece) && score >= PERFECT && signs.length >= most;
  return isSeenThrough ? "完整无缺，印记也看全了" : undefined;
}
