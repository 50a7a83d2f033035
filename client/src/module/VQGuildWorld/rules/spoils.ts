/** What a team brings home from an event of the map: the server pays by it, and the tips promise it. */
import { slgMonsterType, unionSLGType } from "../../../../message/enums";
import type { unionSLGEvent } from "../../../../message/vq/unionWorld";
import { type ItemPair, VQGuildWorldGoldenPigTbl } from "../../../tbl";
import { monsterOf, targetRow } from "./targets";

const { jijie, monster } = unionSLGType;

export interface Spoils {
  goods: readonly ItemPair[];
  /** A golden pig gives by how hard it is patted: this is what the last stage brings. */
  isMost: boolean;
}

/** Of whoever takes it alone, or leads there. The great ones pay what their monster has. */
export function spoilsOf(
  target: Pick<unionSLGEvent, "type" | "cfgid">,
  guildLevel: number,
): Spoils {
  if (target.type !== monster && target.type !== jijie)
    return { goods: targetRow(target)?.reward ?? [], isMost: false };
  const row = monsterOf(target, guildLevel);
  if (row?.type !== slgMonsterType.goldenPig) return { goods: row?.reward ?? [], isMost: false };
  const last = VQGuildWorldGoldenPigTbl.getArrByType(row.subtype).at(-1);
  return { goods: last?.reward ?? [], isMost: true };
}
