/** How what stands on the guild map looks. */
import { unionSLGType } from "../../../../message/enums";
import { VQMonsterTbl, VQSkinTbl } from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";
import type { MapEvent } from "../mgr/VQGuildSLGDataMgr";
import { monsterOf, targetRow } from "../rules/targets";

export interface StandingLook {
  url: string;
  scale: number;
  /** From the lower corner of the cells that it stands on. */
  offset: readonly [x: number, y: number];
}

/** The skeleton of a monster of the fights. */
export function monsterSkeleton(monsterId: number): string | undefined {
  const skin = VQSkinTbl.getCfg(VQMonsterTbl.getCfg(monsterId)?.skin ?? 0);
  return skin && VQResUrlEm.skillBaseUrl + skin.res;
}

/** A monster if one waits there, else the thing that the row names. */
export function lookOf(event: MapEvent, guildLevel: number): StandingLook | undefined {
  const row = targetRow(event);
  if (!row) return undefined;
  const guard = monsterOf(event, guildLevel);
  const monster = guard?.showmonster ?? ("showmonster" in row ? row.showmonster : 0);
  const thing = "resspine" in row ? row.resspine : row.res;
  const url = monsterSkeleton(monster) ?? VQResUrlEm.slgSpine + thing;
  const [x = 0, y = 0] = ("offset" in row && row.offset) || [];
  return { url, scale: (guard ?? row).scale || 1, offset: [x, y] };
}

/** The number over its head. */
export function levelOf(event: MapEvent): number {
  const row = targetRow(event);
  if (event.type === unionSLGType.yiji) return row && "star_level" in row ? row.star_level : 0;
  return row && "level" in row ? row.level : 0;
}
