/*
 * Raises artifacts by level or star, either one step of one piece or as many levels as the stock
 * allows across a region. Both ways ask the shared rules for the price of the next step, where an
 * empty price means the top is reached. Both finish in settle, so worth, suits and attributes
 * follow the new values.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { ArtifactType, FunctionOpenType } from "../../../client/message/enums";
import type { OneArtifactData } from "../../../client/message/game/OneArtifactData";
import {
  VQ_ArtifactLevelupAllC2GS,
  VQ_ArtifactLevelupAllGS2C,
} from "../../../client/message/vq/VQArtifactMsg";
import { gradeForLevel, levelCost, starCost } from "../../../client/src/module/VQAntique/rules";
import { stockOf } from "../../../client/message/applyInventory";
import { VQArtifactTbl } from "../../../client/src/tbl";
import { raiseLowest } from "../../../client/src/module/VQEquip/rules/raiseLowest";
import type { GameServer } from "../../GameServer";
import { pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { objectIn } from "../../requests";
import { ownedPiece, settle } from "./settle";
import { lookCloser } from "./identifying";

/** Levels and stars, one at a time or all levels of a region at once. */
export function raising(server: GameServer): void {
  server.onCommand(eCmdType.artifactStarLevelup, (player, _, [text]) => {
    const { artifactId, isLevelup, level } = objectIn(text);
    const piece = ownedPiece(player, Number(artifactId));
    // The request's flag picks the counter; the checks and the increment below then work on that
    // one field.
    const field = isLevelup ? "lv" : "star";
    // A second tap on the same step.
    if (level !== piece[field]) refuse(Refused.Outdated);
    // The price belongs to the step from the present value, so it has to be read before the
    // increment.
    const cost = isLevelup ? levelCost(piece) : starCost(piece);
    if (cost.length === 0) refuse(Refused.TopLevel);
    // Only levels are held back by the ship grade; stars are not.
    if (isLevelup && player.data.shipGrade < gradeForLevel(piece)) refuse(Refused.LevelTooLow);
    const inv = pay(player, cost);
    piece[field]++;
    if (!isLevelup) lookCloser(player, piece);
    settle(player);
    // The piece is written out after settle, so the reply carries its new price as well.
    return { numbers: [piece.id], texts: [toJson(piece), toJson(inv)] };
  });

  server.onRecord(VQ_ArtifactLevelupAllC2GS, (player, { type, region }) => {
    requireFunction(player, FunctionOpenType.AntiqueOneKeyLvup, server.now);
    if (type !== ArtifactType.Normal) refuse(Refused.BadRequest);
    const owned = player.data.vq_artifact.artifactArr;
    // Ids the player does not own become empty lists and drop out.
    const pieces = VQArtifactTbl.getIdsByType(type, region).flatMap((id) => owned[id] ?? []);
    // raiseLowest changes lv on the pieces themselves, so the old levels are kept to tell later
    // which ones rose.
    const before = pieces.map(({ lv }) => lv);
    // An undefined cost takes a piece out of the raising: it is at the top or the ship grade is
    // too low.
    const costOf = (piece: OneArtifactData) => {
      const cost = levelCost(piece);
      return cost.length > 0 && player.data.shipGrade >= gradeForLevel(piece) ? cost : undefined;
    };
    // The whole shelf rises evenly.
    const { steps, costs } = raiseLowest(pieces, "lv", costOf, (key) => stockOf(player.data, key));
    if (steps > 0) {
      player.send(pay(player, costs));
      settle(player);
    }
    // With levels 3, 5, 3 before and 4, 5, 4 after, the first and third ids are reported. If
    // nothing rose, the client still gets an empty list.
    const artifactArr = pieces.filter(({ lv }, at) => lv > before[at]).map(({ id }) => id);
    player.send(VQ_ArtifactLevelupAllGS2C.with({ artifactArr }));
  });
}
