import { type EventKey, NodeEvent, type Pointer } from "../../../../engine";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { ItemCellLook } from "../../../res/ui/VQCommon";
import { game } from "../../game";
import type { ItemKey } from "../../tbl";
import { showQualitySign } from "../../utils/VQViewUtils/qualitySign";
import { shownGrade, TOP_GRADE } from "./rewardLook";

/** What a cell hands on to the tips of its key. */
export interface ItemTipsExtra {
  /** The thing is the player's own. */
  isSelf?: boolean;
  /** When it runs out, in the server's seconds. */
  et?: number;
  /** The piece itself, with its own attributes and affixes. */
  equip?: EquipGS2C;
  /** A pet is told of as plainly as an item. */
  showNormalPetTips?: boolean;
}

/** What the cells of items and of pet equipment share. Lists reuse cells: set the flags before each `setData`. */
export abstract class RewardCell extends ItemCellLook {
  /** The key that was shown last. */
  cfgId: ItemKey = 0;
  showTips = true;
  showQualityIcon = false;
  /** A tap does not reach the containers. */
  stopPropagation = false;
  /** Nor does the release of a press. */
  stopMouseUp = false;

  override onConstruct(): void {
    this.on(NodeEvent.UP, this, this.onRelease);
    this.m_c4.onChanged(this, this.onClaimedChanged);
  }

  /** One that tells nothing is no control. */
  override listensFor(type: "click" | "down"): boolean {
    const tells =
      type === NodeEvent.CLICK && ((this.showTips && !!this.cfgId) || this.stopPropagation);
    return tells || super.listensFor(type);
  }

  override event(name: EventKey, data?: unknown): boolean {
    if (name === NodeEvent.CLICK && !this.destroyed) this.onTap(data as Pointer);
    return super.event(name, data);
  }

  /** Red for what waits, else the arrow for what can be made better. */
  setRed(isDue: boolean, canImprove = false): void {
    const badge = isDue || canImprove ? this.m_red : this.ifMade("m_red");
    badge?.callFor(isDue, canImprove);
  }

  protected abstract tipsExtra(): ItemTipsExtra | undefined;

  /** Badge and shine; 0 takes both away. */
  protected showQuality(quality: number): void {
    const sign = this.showQualityIcon ? this.m_quality : this.ifMade("m_quality");
    if (sign) showQualitySign(sign, this.showQualityIcon ? quality : undefined);
    this.shining = shownGrade(quality) === TOP_GRADE;
  }

  private onClaimedChanged(): void {
    this.m_state.selectedPage = this.m_c4.selectedIndex === 1 ? "claimed" : "normal";
  }

  private onTap(pointer: Pointer): void {
    if (this.stopPropagation) pointer.stopPropagation();
    if (!this.showTips || !this.cfgId || !pointer.answer(this)) return;
    this.soundTap();
    game.FGUITipsManager?.ins.showVQTips(this.cfgId, this.tipsExtra());
  }

  private onRelease(pointer: Pointer): void {
    if (this.stopMouseUp) pointer.stopPropagation();
  }
}
