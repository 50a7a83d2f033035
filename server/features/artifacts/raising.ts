import { eCmdType, toJson } from "../../../client/message/commands";
import { ArtifactType, FunctionOpenType } from "../../../client/message/enums";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import type { OneArtifactData } from "../../../client/message/game/OneArtifactData";
import {
  VQ_ArtifactLevelupAllC2GS,
  VQ_ArtifactLevelupAllGS2C,
} from "../../../client/message/vq/VQArtifactMsg";
import { gradeForLevel, levelCost, starCost } from "../../../client/src/module/VQAntique/rules";
import { stockOf } from "../../../client/message/applyInventory";
import { VQArtifactTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { pay, requireFunction } from "../../player";
import { Refused, refuse } from "../../refuse";
import { objectIn } from "../../requests";
import { ownedPiece, settle } from "./settle";
import { lookCloser } from "./identifying";

/** Levels and stars, one at a time or all levels of a region at once. */
export function raising(server: GameServer): void {
  server.onCommand(eCmdType.artifactStarLevelup, (player, _, [text]) => {
    const { artifactId, isLevelup, level } = objectIn(text);
    const piece = ownedPiece(player, Number(artifactId));
    const field = isLevelup ? "lv" : "star";
    // A second tap on the same step.
    if (level !== piece[field]) refuse(Refused.Outdated);
    const cost = isLevelup ? levelCost(piece) : starCost(piece);
    if (cost.length === 0) refuse(Refused.TopLevel);
    if (isLevelup && player.data.shipGrade < gradeForLevel(piece)) refuse(Refused.LevelTooLow);
    const inv = pay(player, cost);
    piece[field]++;
    if (!isLevelup) lookCloser(player, piece);
    settle(player);
    return { numbers: [piece.id], texts: [toJson(piece), toJson(inv)] };
  });

  server.onRecord(VQ_ArtifactLevelupAllC2GS, (player, { type, region }) => {
    requireFunction(player, FunctionOpenType.AntiqueOneKeyLvup, server.now);
    if (type !== ArtifactType.Normal) refuse(Refused.BadRequest);
    const { artifactArr } = player.data.vq_artifact;
    const pieces = VQArtifactTbl.getIdsByType(type, region).flatMap((id) => artifactArr[id] ?? []);
    const risen = new Set<number>();
    const paid = new InventoryAddGS2C();
    // The lowest first, so that the whole shelf rises evenly.
    for (let piece = nextToRise(player, pieces); piece; piece = nextToRise(player, pieces)) {
      paid.addInv(pay(player, levelCost(piece)));
      piece.lv++;
      risen.add(piece.id);
    }
    if (risen.size > 0) {
      player.send(paid);
      settle(player);
    }
    player.send(VQ_ArtifactLevelupAllGS2C.with({ artifactArr: [...risen] }));
  });
}

function nextToRise(player: Player, pieces: OneArtifactData[]): OneArtifactData | undefined {
  return pieces
    .filter((piece) => {
      const cost = levelCost(piece);
      const isAffordable = cost.every(([key, amount]) => stockOf(player.data, key) >= amount);
      return cost.length > 0 && isAffordable && player.data.shipGrade >= gradeForLevel(piece);
    })
    .reduce<OneArtifactData | undefined>(
      (lowest, piece) => (lowest && lowest.lv <= piece.lv ? lowest : piece),
      undefined,
    );
}
