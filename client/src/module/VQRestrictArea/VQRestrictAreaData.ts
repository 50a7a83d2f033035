import { RestrictGridContent, RestrictGridState } from "../../../message/enums";
import {
  mazeCellXy,
  type RestrictLogData,
  type RestrictUserData,
} from "../../../message/game/RestrictMsg";
import { RestrictAreaTbl } from "../../tbl";
import { START_CELL } from "./rules";

export class RestrictLayerData {
  /** The dog's cell. */
  currPosIndex = START_CELL;
  /** What each opened cell holds, by its index; a closed one has no entry. */
  openedGrid: number[] = [];
  /** Who has found all that the layer holds. */
  luckyUname: string[] = [];
}

/** The player's maze, and what his guild has found in it this week. */
export class VQRestrictAreaData {
  readonly layerData = new Map<number, RestrictLayerData>();
  /** When the maze was made; 0 before the first. */
  createTime = 0;
  area = 0;
  /** The layer that the dog is on, from 0. */
  myLayer = 0;
  /** When the last action point came back; 0 while none is missing. */
  actionPointTime = 0;
  logArr: RestrictLogData[] = [];
  restricPoint = 0;
  takenRewardIdx: number[] = [];
  /** When a map was shared or asked for last. */
  lastShareTime = 0;

  readonly targetType: number = RestrictGridContent.Treasure;
  /** From what a cell holds to how it is shown. */
  readonly clientGridTypeOffset = RestrictGridState.Empty - RestrictGridContent.Nothing;

  get maxLayer(): number {
    return (this.row?.map_number ?? 1) - 1;
  }
  get targetCount(): number {
    return this.row?.treasure ?? 0;
  }
  get actionPointMax(): number {
    return this.row?.active_max ?? 0;
  }
  get actionPointRecoverTime(): number {
    return this.row?.active_recover ?? 1;
  }
  private get row(): RestrictAreaTbl | undefined {
    return RestrictAreaTbl.getCfg(this.area);
  }

  index2Xy(index: number): [x: number, y: number] {
    return mazeCellXy(index);
  }

  rebuild(msg: RestrictUserData): void {
    const { createTime, area, myLayer, actionPointTime, restricPoint } = msg;
    Object.assign(this, { createTime, area, myLayer, actionPointTime, restricPoint });
    this.takenRewardIdx = [...msg.takenRewardIdx];
    this.logArr = msg.logArr.map((log) => log.copyOne());
    this.layerData.clear();
    msg.layerArr.forEach(({ currPosIndex, openedGrid }, layer) => {
      const data = Object.assign(new RestrictLayerData(), { currPosIndex });
      for (const [cell, content] of Object.entries(openedGrid))
        data.openedGrid[Number(cell)] = content;
      data.luckyUname = [...(msg.luckyUsername[layer] ?? [])];
      this.layerData.set(layer, data);
    });
  }
}
