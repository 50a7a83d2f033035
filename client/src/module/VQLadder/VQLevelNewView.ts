/*
 * Feeds the shared ladder page with the rows, progress, looks and rewards of a single land's
 * tower. Opening picks the land, loads its rows and notes the land in the controller before the
 * page starts. The progress is read into fields, and the visible rows, the looks of the rungs and
 * the reward button are worked out from them.
 */
import { towerArt } from "../../../res/ui/PetTower";
import { UI_VQLevelNewView } from "../../../res/ui/VQLevelLayerView";
import { VQExploreWorldMapTbl, VQMainLevelExtraRewardTbl, VQMainTowerTbl } from "../../tbl";
import { FGFightMainTower } from "../combat/manager/FGFightMainTower";
import { FromEm } from "../VQFight/FightEnum";
import { LadderPage, LEVELS_AHEAD } from "./LadderPage";
import { towerDot } from "./redData";
import { nextTowerReward } from "./rules";
import type { RungLook } from "./rungs";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";
import { VQLevelMainCtr } from "./VQLevelMainCtr";

/** The tower of one land. */
export class VQLevelNewView extends LadderPage<VQMainTowerTbl> {
  static override ui = UI_VQLevelNewView;

  landid = 0;
  allArr: VQMainTowerTbl[] = [];
  /** Of the layer to fight next; past the end when all are cleared. */
  layerIdx = 0;
  _showRewardTbl: VQMainLevelExtraRewardTbl | undefined = undefined;

  protected readonly from = FromEm.MainTower;

  override onEnable(args?: [landId: number]): void {
    this.landid = args?.[0] ?? VQLevelMainCtr.ins.towerLand;
    this.allArr = VQMainTowerTbl.getCfgByLand(this.landid);
    this.ui.m_pageTitle.text = `${VQExploreWorldMapTbl.getCfg(this.landid)?.name ?? ""}塔`;
    // A land found by the fallback is stored too, so a later opening without a land returns to it.
    VQLevelMainCtr.ins.argsDic[0] = [this.landid];
    this.start(`${towerDot(this.landid)}.reward`, `${towerDot(this.landid)}.fight`);
  }

  protected readProgress(): void {
    const towers = VQLevelLayerCtr.ins;
    const tower = towers.getInfoByLand(this.landid) ?? towers.creatInfo(0, this.landid);
    this.layerIdx = tower.layer;
    this._isMax = tower.layer >= this.allArr.length;
    // Of 30 rows, layer 4 selects index 4, the fifth layer. Layer 30 lies past the end, so -1
    // selects the last row, where the hero then stands.
    this._cfg = this.allArr.at(this._isMax ? -1 : tower.layer);
    this._showRewardTbl = nextTowerReward(tower);
  }

  protected rowsInView(): VQMainTowerTbl[] {
    // One cleared row stays below the current one. At the top nothing lies ahead, so two are kept:
    // 30 - 2 = 28 leaves layers 29 and 30.
    const lowest = Math.max(0, this.layerIdx - (this._isMax ? 2 : 1));
    return this.allArr.slice(lowest, this.layerIdx + LEVELS_AHEAD + 1).reverse();
  }

  protected lookOf(row: VQMainTowerTbl): RungLook {
    const hasHero = row === this._cfg;
    // The progress is a count of cleared layers: at 5, layer 5 is cleared and layer 6 is the
    // current one.
    const isCleared = row.landlayer <= this.layerIdx;
    const unreached = VQMainLevelExtraRewardTbl.getCfg(row.id) ? "boss" : "dark";
    const claimed = VQLevelLayerCtr.ins.getInfoByLand(this.landid)?.extrareward ?? [];
    return {
      state: isCleared ? "cleared" : hasHero ? "current" : "ahead",
      ground: towerArt(`storey_${isCleared || hasHero ? "lit" : unreached}`),
      hasHero,
      isClaimed: claimed.includes(row.landlayer),
    };
  }

  protected fightOf(id: number): FGFightMainTower {
    return new FGFightMainTower(id);
  }

  protected rewardTitle(): string {
    return this._showRewardTbl ? `第${this._showRewardTbl.landlayer}层` : "";
  }

  protected takeOrPreview(): void {
    const row = this._showRewardTbl;
    if (!row?.landlayer) return;
    if (this.layerIdx < row.landlayer) this.preview(row);
    else VQLevelLayerCtr.ins.getMainTowerExtraReward(this.landid, row.landlayer);
  }
}
