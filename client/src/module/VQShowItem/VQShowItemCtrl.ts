import { uiRoot } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { ItemGS2C } from "../../../message/game/ItemGS2C";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { VQShowItem } from "./VQShowItem";

/** Over both layers of windows, and below the lines that tell of the same gain. */
const PLACE = { centerX: 0, centerY: -130, sortingOrder: 2 };

/** Lets special finds flare up one after another. They take no taps and hold nothing up. */
export class VQShowItemCtrl {
  static get ins(): VQShowItemCtrl {
    return single(VQShowItemCtrl);
  }

  /** The first is being shown. */
  private readonly itemIds: number[] = [];

  constructor() {
    E.ins.on(EventName.VQ_SHOW_ITEM, this, this.onShowItem);
  }

  private onShowItem({ id }: Pick<ItemGS2C, "id">): void {
    if (!this.itemIds.includes(id) && this.itemIds.push(id) === 1) this.showFirst();
  }

  private showFirst(): void {
    const showcase = VQShowItem.createInstance();
    uiRoot.addChild(showcase.set(PLACE));
    showcase.refresh(this.itemIds[0]);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND);
    showcase.m_t0.play(() => {
      showcase.dispose();
      this.itemIds.shift();
      if (this.itemIds.length > 0) this.showFirst();
    });
  }
}
