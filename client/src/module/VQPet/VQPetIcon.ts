import { type EventKey, NodeEvent } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_VQPetIcon } from "../../../res/ui/VQPet/icon";
import { game } from "../../game";
import { VQPetTbl } from "../../tbl";
import { showQualitySign } from "../../utils/VQViewUtils/qualitySign";
import { PetCatalogue } from "./PetCatalogue";

export type ShownPet = Pick<DeputyGS2C, "cfgId"> & Partial<Pick<DeputyGS2C, "id" | "lv">>;

/** The cell of a pet. `setData` takes all marks away, so they are set after it. */
export class VQPetIcon extends UI_VQPetIcon.Base {
  pet: ShownPet | undefined = undefined;

  /** In its lower right corner. */
  get levelText(): string {
    return this.m_cell.m_count.text;
  }
  set levelText(text: string) {
    this.m_cell.m_count.text = text;
  }

  override onConstruct(): void {
    this.m_empty.onChanged(this, this.showEmpty);
  }

  /** Where nobody else waits for its tap, it tells what it is. */
  override listensFor(type: "click" | "down"): boolean {
    return super.listensFor(type) || (type === NodeEvent.CLICK && this.tellsItself);
  }

  override event(name: EventKey, data?: unknown): boolean {
    if (name === NodeEvent.CLICK && this.tellsItself) {
      this.soundTap();
      game.FGUITipsManager?.ins.showVQTips(this.pet!.cfgId);
    }
    return super.event(name, data);
  }

  /** Without a pet it is an empty frame with a plus. */
  setData(pet: ShownPet | null | undefined, isSelected = false): void {
    const { m_cell: cell } = this;
    const row = VQPetTbl.getCfg(pet?.cfgId ?? 0);
    this.pet = pet ?? undefined;
    this.m_empty.selectedIndex = row ? 0 : 1;
    this.m_used.visible = this.m_revert.visible = this.m_red.visible = false;
    if (row) {
      cell.setData(row.id);
      cell.m_icon.icon = PetCatalogue.getPetFace(row.id);
      showQualitySign(cell.m_quality, row.quality, Boolean(row.if_special));
      this.levelText = pet?.lv && !row.common ? `${pet.lv}级` : "";
    }
    cell.m_select.visible = this.m_tick.visible = isSelected;
  }

  /** Darkened under a tick: it is about to be given away. */
  setOffered(isOffered: boolean): void {
    this.m_cell.m_state.selectedPage = isOffered ? "claimed" : "normal";
    if (isOffered) this.m_tick.visible = false;
  }

  /** Unless told, it stands in the line-up. */
  setPetUsed(isUsed: boolean, use = "阵"): void {
    this.m_used.title = use;
    this.m_used.visible = isUsed;
  }

  /** It serves as a material only once it is reverted. */
  setNeedRevert(isNeeded: boolean): void {
    this.m_revert.visible = isNeeded;
  }

  /** Leaves the face and the frame. */
  showBare(): void {
    this.levelText = "";
    showQualitySign(this.m_cell.m_quality, undefined);
  }

  private get tellsItself(): boolean {
    return !!this.pet && !super.listensFor(NodeEvent.CLICK) && !this.isInControl;
  }

  private showEmpty(): void {
    this.m_cell.m_state.selectedPage = this.m_empty.selectedIndex === 1 ? "add" : "normal";
  }
}

UI_VQPetIcon.bind(VQPetIcon);
