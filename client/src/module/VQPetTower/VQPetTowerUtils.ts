import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { cPetTower } from "../../../message/vq/playModeData";
import { storage } from "../../../../engine/host";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";

const SETTING_RUN = "VQPetTowerSettingRun";

/** The tower's requests and the shop's counts. The run itself is in the data centre. */
export class VQPetTowerUtils {
  static get ins(): VQPetTowerUtils {
    return single(VQPetTowerUtils);
  }

  /** An empty run until the server has sent the day's. */
  static get tower(): cPetTower {
    return DC.petTower ?? new cPetTower();
  }

  /** The lineup was confirmed: the fight follows once the server has it. */
  static get isSettingRun(): boolean {
    return Boolean(Number(storage.getItem(SETTING_RUN)));
  }
  static set isSettingRun(isDue: boolean) {
    storage.setItem(SETTING_RUN, String(Number(isDue)));
  }

  static get isSendingSet(): boolean {
    return isAsking(VQPetTowerUtils.ins, eCmdType.petTowerSet);
  }

  static sendSet(pets: readonly { id: number }[]): void {
    const { layer: before } = VQPetTowerUtils.tower;
    const tellStart = () => {
      const { layer } = VQPetTowerUtils.tower;
      if (layer > before) FloatEffect.upItems(`下面的路都熟了，直接上到第${layer}层`);
    };
    ask(
      VQPetTowerUtils.ins,
      eCmdType.petTowerSet,
      {
        strvalue: [toJson(pets.map(({ id }) => id))],
        parallel: true,
        onFailed: () => (VQPetTowerUtils.isSettingRun = false),
      },
      tellStart,
    );
  }

  /** Claims the first-time rewards of every storey that has been cleared. */
  static claimRewards(): void {
    ask(VQPetTowerUtils.ins, eCmdType.petTowerReward, { value: [VQPetTowerUtils.tower.layerMax] });
  }

  /** Purchases within their limits' periods, by row of the shop. */
  bought: Partial<Record<string, number>> = {};

  constructor() {
    GSMIns.onGranted(eCmdType.petTowerShop, this, ({ value1: [, bought] }) => {
      this.bought = fromJson(bought);
      E.ins.event(EventName.VQ_PET_TOWER_SHOP);
    });
  }
}
