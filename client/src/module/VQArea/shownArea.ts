import { VQAreaTbl } from "../../tbl";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQAreaCtr } from "./VQAreaCtr";

/** The selected area, or else the one that is being explored. */
export function shownArea(): VQAreaTbl {
  return (
    VQAreaCtr.ins.curSelectTbl ??
    VQAreaTbl.getCfg(LevelMgr.getCurExploreAreaId()) ??
    VQAreaTbl.rows[0]
  );
}

export const isReached = ({ id }: VQAreaTbl): boolean => id <= LevelMgr.getCurExploreAreaId();

export const NOT_REACHED = "还没有走到这个地域";
