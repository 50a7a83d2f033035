/*
 * Counts the marks for rewards and fights on the main levels and the towers. Both classes recount
 * on the same triggers, and a fight is marked just when wins are left today and the player has the
 * grade and the power for it. A tower's marks lie under a path built from its land, which the
 * tower's page uses too.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQMainLevelTbl, VQMainTowerTbl } from "../../tbl";
import { ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isLevelCleared, nextLevelReward, nextTowerReward, TowerState } from "./rules";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

const TRIGGERS = [
  EventName.VQ_LEVEL_LAYER_DATA_CHANGE,
  EventName.VQ_MAIN_LEVEL_UPDATE,
  EventName.VQ_EXPLORE_DATA_CHANGE,
  EventName.OPEN_CLOSE_PANEL,
  EventName.VQ_COMBAT_POWER_CHANGED,
];

export const towerDot = (land: number): string => `${VQReddotConst.towerList}.${land}.tower`;

export class VQLevelRedData extends VQReddotData {
  protected override readonly triggers = TRIGGERS;
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { playerData } = DC.selfVo;
    const { mainLevelId } = playerData;
    const reward = nextLevelReward(playerData);
    // The last level stays current after its win; 0 then stands for no level, so no fight is
    // marked.
    const next = isLevelCleared(playerData, mainLevelId) ? 0 : mainLevelId;
    this.setCount(
      VQReddotConst.levelReward,
      !!reward && isLevelCleared(playerData, reward.task_id),
    );
    this.setCount(VQReddotConst.levelFight, isWithinReach(VQMainLevelTbl.getCfg(next)));
  }
}

export class VQTowerRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.MainTower;
  protected override readonly triggers = TRIGGERS;
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const towers = VQLevelLayerCtr.ins;
    for (const [land, rows] of VQMainTowerTbl.getCfgMap()) {
      const tower = towers.getInfoByLand(land) ?? towers.creatInfo(0, land);
      // With no reward left, Infinity lies above every layer and the mark stays off.
      const rewardLayer = nextTowerReward(tower)?.landlayer ?? Infinity;
      // Relies on the order of the enum: Fresh is 0 and Climbing 1, below the states without a
      // fight.
      const isOpen = towers.getState(land) <= TowerState.Climbing;
      this.setCount(`${towerDot(land)}.reward`, rewardLayer <= tower.layer);
      // The count of cleared layers is the index of the next one: 4 finds the fifth. A cleared
      // tower finds no row.
      this.setCount(
        `${towerDot(land)}.fight`,
        isOpen && isWithinReach(rows.at(tower.layer)),
        ReddotType.GreenArrow,
      );
    }
  }
}

function isWithinReach(level: { need_grade: number; needFight: number } | undefined): boolean {
  if (!level || VQLevelLayerCtr.ins.winsLeft <= 0) return false;
  return DC.selfVo.shipGrade >= level.need_grade && DC.selfVo.combatPower >= level.needFight;
}
