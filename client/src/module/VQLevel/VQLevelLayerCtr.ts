import type { MainTowerInfo } from "../../../message/commands";
import { single } from "../../single";

/** The main towers. It knows only what the fights of this run have told it. @standIn */
export class VQLevelLayerCtr {
  static get ins(): VQLevelLayerCtr {
    return single(VQLevelLayerCtr);
  }

  /** The layer after the last one won; 0 when that was the top of its land. */
  cfgId = 0;

  private readonly _info = new Map<number, MainTowerInfo>();

  creatInfo(layer: number, landId: number, extrareward: number[] = []): MainTowerInfo {
    return { layer, mapid: landId, extrareward };
  }

  upDataInfo(record: MainTowerInfo): void {
    this._info.set(record.mapid, record);
  }

  getInfoByLand(landId: number): MainTowerInfo | undefined {
    return this._info.get(landId);
  }
}
