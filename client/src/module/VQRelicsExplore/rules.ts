/** The relics' layers and treasures, for both sides. */
import type { RelicsData } from "../../../message/game/PlayModeMsg";
import { VQTombTbl, VQTombTreasureTbl } from "../../tbl";

/** Finds of one layer. After the last one the gate opens. */
export const RELICS_EVENT_NUM = 6;
export const RELICS_TREASURE_NUM = 4;
/** From then on the way can be gone by itself. */
export const AUTO_FORWARD_COUNT = 20;

export enum SiteState {
  /** The player's title is above the site's. */
  LevelLimit = 0,
  Locked = 1,
  CanExplore = 2,
}

export interface SiteEntry {
  cfg: VQTombTbl;
  state: SiteState;
}

/** The first site for this title can be explored; beyond all of them it is the last. */
export function sitesFor(title: number, rows = VQTombTbl.getAllCfg()): SiteEntry[] {
  const own = rows.find(({ playerlevel: [low, high] }) => low <= title && title <= high);
  return rows.map((cfg) => {
    if (cfg === (own ?? rows.at(-1))) return { cfg, state: SiteState.CanExplore };
    const isBelow = title > cfg.playerlevel[1];
    return { cfg, state: isBelow ? SiteState.LevelLimit : SiteState.Locked };
  });
}

export const layerCount = ({ arearank }: Pick<VQTombTbl, "arearank">): number =>
  Math.max(...arearank);

export const isLayerDone = ({ eventArr }: Pick<RelicsData, "eventArr">): boolean =>
  eventArr.length >= RELICS_EVENT_NUM;

/** By treasure level, from 1. Whose title is above all sheets still has those of the last site. */
export function treasuresFor(title: number): VQTombTreasureTbl[] {
  const titles = VQTombTreasureTbl.getAllCfg().map(({ playerlevel }) => playerlevel[1]);
  const asked = Math.min(title, Math.max(...titles));
  return Array.from(
    { length: RELICS_TREASURE_NUM },
    (_, at) => VQTombTreasureTbl.getCfgByLevel(at + 1, asked) ?? [],
  ).flat();
}
