/*
 * Offers up to three treasures for a cleared storey, and beside them the ones already held. show
 * lays out one storey's offer, and pick sends the choice for the storey in layer. The panel does
 * not move on by itself after a pick: the granted answer or a run update calls showNextOffer,
 * which lays out the next pending storey or closes when none is left. Page 0 of m_c1 is the plain
 * view, page 1 the description of a held treasure.
 */
import { eCmdType } from "../../../message/commands";
import { type BuffCell, type Offer, UI_VQPetTowerTreasure } from "../../../res/ui/PetTower";
import { enter, motions } from "../../../res/ui/VQCommon";
import { ask } from "../../manager/ask";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { PetTowerSettingTbl, PetTowerTbl, PetTowerTreasureTbl } from "../../tbl";
import { askToConfirm } from "../Tips/askToConfirm";
import { NO_CARD, pendingStoreys } from "./rules";
import { heldTreasure, showBuffCell, showTreasure } from "./towerCells";
import { VQPetTowerUtils } from "./VQPetTowerUtils";
import { openWaitingOffer } from "./openWaitingOffer";

/** One treasure out of the offer of a cleared storey. */
export class VQPetTowerTreasure extends FUIBase<UI_VQPetTowerTreasure> {
  static override ui = UI_VQPetTowerTreasure;

  static readonly checkTreasureDelay = openWaitingOffer;

  layer = 0;
  /**
   * Treasure ids of the offer, in the order of the boxes.
   */
  cards: number[] = [];

  private get boxes(): Offer[] {
    return [this.ui.m_box_buff0, this.ui.m_box_buff1, this.ui.m_box_buff2];
  }

  onBuffRender(slot: number, cell: BuffCell): void {
    showBuffCell(cell, slot, this.ui.m_c1.selectedIndex === 0 ? 1 : 2);
  }

  override onAwake(): void {
    const { ui } = this;
    // Choices are sent counting from 1, so the first box sends 1.
    this.boxes.forEach((box, at) => box.m_btn_sure.onClick(this, () => this.pick(at + 1)));
    ui.m_btn_cancel.onClick(this, this.askToPass);
    ui.m_img_mask.onClick(this, this.onClosePanel);
    ui.m_img_black.onClick(this, () => this.lookAt(undefined));
    ui.m_list_buff.itemRenderer = (slot, cell) => this.onBuffRender(slot, cell);
    ui.m_list_buff.onClickItem(this, (_, slot) => this.lookAt(heldTreasure(slot)));
    GSMIns.onGranted(eCmdType.petTowerTreasure, this, this.showNextOffer);
  }

  override onEnable({ layer }: { layer: number }): void {
    E.ins.on(EventName.VQ_PET_TOWER_UPDATE, this, this.showNextOffer);
    this.show(layer);
  }

  private show(layer: number): void {
    this.layer = layer;
    // A storey without an entry gets an empty offer, which hides all three boxes.
    this.cards = VQPetTowerUtils.tower.selCards[layer] ?? [];
    this.boxes.forEach((box, at) => {
      const row = PetTowerTreasureTbl.getCfg(this.cards[at]);
      box.visible = row !== undefined;
      if (!row) return;
      showTreasure(box, row);
      box.m_title.text = row.name;
      box.m_desc.text = row.desc;
    });
    this.ui.m_lab_count.text = `剩余选取次数：${this.countPicks().join("/")}`;
    // Closes a description left open from the offer before, and renders the held treasures again,
    // which may have grown by the last pick.
    this.lookAt(undefined);
    enter(this.boxes, motions.reward);
  }

  private countPicks(): [current: number, max: number] {
    const { tower } = VQPetTowerUtils;
    const pending = pendingStoreys(tower).length;
    // A single pending storey with cards laid out reads 1/1, whatever the number of storeys
    // passed.
    if (pending === 1 && this.cards.length > 0) return [1, 1];
    // Treasure storeys below the current one. If there are 4 of them and 2 are pending, the label
    // reads 2/4; the minimum below keeps the first number from passing the second.
    const max = PetTowerTbl.getAllCfg().filter(
      ({ storey, buff }) => storey < tower.layer && buff === 1,
    ).length;
    return [Math.min(pending, max), max];
  }

  private lookAt(row: PetTowerTreasureTbl | undefined): void {
    const { ui } = this;
    // Set before the count, because rendering the cells reads this page to choose their look.
    ui.m_c1.selectedIndex = row ? 1 : 0;
    ui.m_lab_treasureDesc.text = row?.desc ?? "";
    ui.m_list_buff.numItems = PetTowerSettingTbl.bufflimit ?? 0;
  }

  /** The answer to an earlier pick may lay out the next storey's while the question stands. */
  private askToPass(): void {
    const { layer } = this;
    askToConfirm("放弃这一层的宝物吗？", () => this.pick(NO_CARD), {
      // The question lapses if the panel is destroyed or shows another storey, as pick would
      // otherwise give up the offer of whatever layer holds by then.
      holds: () => !this.destroyed && this.layer === layer,
    });
  }

  private pick(choice: number): void {
    const value: [number, number] = [this.layer, choice];
    ask(this, eCmdType.petTowerTreasure, { value, alone: true, rests: true });
  }

  private showNextOffer(): void {
    // Reads the run afresh instead of counting on from layer, so it gives the right storey
    // whichever of its two callers comes first, and a repeated call just lays out the same offer
    // again.
    const next = pendingStoreys(VQPetTowerUtils.tower).at(0);
    if (next === undefined) this.close();
    else this.show(next);
  }
}
