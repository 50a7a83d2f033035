/*
 * Sets every artifact in the record to a finished state, prices it, and then derives from the
 * whole collection its total worth and its growth line. The caller must refresh the power
 * afterwards.
 */
import { GrowthLine } from "../../client/message/enums";
import type { OneArtifactData } from "../../client/message/game/OneArtifactData";
import { collectionProps, collectionWorth, worthOf } from "../../client/src/module/VQAntique/rules";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import { VQArtifactTbl } from "../../client/src/tbl";
import type { Player } from "../Player";

/** For a player who is made rather than played: his artifacts are identified, and stand on their shelf. */
export function shelveArtifacts(
  { data }: Player,
  stateOf: (piece: OneArtifactData) => Partial<OneArtifactData>,
): void {
  const record = data.vq_artifact;
  for (const piece of Object.values(record.artifactArr)) {
    const signs = [...(VQArtifactTbl.getCfg(piece.id)?.firstSign ?? [])];
    // What `stateOf` gives comes last and so wins over these defaults. The price follows, because
    // it is worked out from the finished piece.
    Object.assign(piece, { num: 0, signs, isNew: false }, stateOf(piece));
    piece.price = worthOf(piece);
  }
  data.artifactPrice = collectionWorth(record);
  setLineProps(GrowthLine.Artifact, data, collectionProps(record));
}
