/*
 * Shows one way of the current storey with its foes, and the lineup from which a leader may be
 * picked before the fight starts. show draws everything from cfg and the way's number, and runs on
 * opening, on switching ways and whenever the run changes. Health is looked up by slot, not by pet
 * id, so selectPetList has to keep the run's order. The panel closes itself when a fight ends the
 * storey or the run has moved to another one.
 */
import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { eTeamtype } from "../../../message/enums";
import type { cPetTower } from "../../../message/vq/playModeData";
import { type FighterCell, UI_VQPetTowerFight } from "../../../res/ui/PetTower";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { PetTowerSettingTbl as Settings, type PetTowerTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showMonster } from "../../utils/VQViewUtils";
import { VQServerCombatMgr } from "../combat/server-combat";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetMgr } from "../VQPet/PetMgr";
import { lastWay, wayOf, whyNoFight } from "./rules";
import { foesOf, storeyArt } from "./storeyLook";
import { healthPercent } from "./towerCells";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

const FOE_SCALE = 0.8;

type TowerPet = cPetTower["pets"][number];

/** One way of the storey, and the lineup with the HP that it has left. */
export class VQPetTowerFight extends FUIBase<UI_VQPetTowerFight> {
  static override ui = UI_VQPetTowerFight;

  cfg!: PetTowerTbl;
  /**
   * Counted from 1, up to lastWay.
   */
  currIndex = 1;
  selectPetList: TowerPet[] = [];
  /** It leads the others into the fight. */
  selectData: TowerPet | undefined;

  onChange(type: -1 | 1): void {
    const last = lastWay(this.cfg);
    const next = this.currIndex + type;
    // Wraps around at both ends: with 3 ways, 3 + 1 = 4 leads to 1, and 1 - 1 = 0 leads to 3.
    this.show(next < 1 ? last : next > last ? 1 : next);
  }

  onFightResult({ value2: [result, kind, , endFlag] }: Reply<eCmdType.teamFight>): void {
    // Replies about other team types arrive here too, and a fight that does not carry the end flag
    // leaves the panel open.
    if (result && kind === eTeamtype.petTower && endFlag) this.close();
  }

  onPetUpRender(slot: number, cell: FighterCell): void {
    const pet = this.selectPetList.at(slot);
    // Without the first test an empty slot would count as selected while no leader is picked,
    // since both ids would be undefined.
    const isSelected = pet !== undefined && pet.id === this.selectData?.id;
    cell.m_pet.setData(pet, isSelected);
    if (!pet) cell.m_pet.m_cell.m_state.selectedPage = "empty"; // nobody can join here
    cell.m_pet.setPetUsed(isSelected);
    cell.m_bar.set({ value: healthPercent(slot), visible: pet !== undefined });
    cell.m_c1.selectedIndex = pet && DC.getPetTowerProp(slot, "HP") <= 0 ? 1 : 0;
  }

  onPetIconClick(cell: FighterCell): void {
    const { m_list_pet } = this.ui;
    const slot = m_list_pet.indexOfCell(cell);
    const pet: TowerPet | undefined = this.selectPetList[slot];
    if (!pet) return;
    // A second click drops the leader. This is tested before the HP, so a leader who has fallen
    // can still be deselected.
    if (pet.id === this.selectData?.id) this.selectData = undefined;
    else if (DC.getPetTowerProp(slot, "HP") <= 0) return FloatEffect.upItems("该灵兽已阵亡");
    else this.selectData = pet;
    // Setting the count renders the slots again, which moves the selection mark.
    m_list_pet.numItems = Settings.onbattle ?? 0;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_pet.itemRenderer = (slot, cell) => this.onPetUpRender(slot, cell);
    ui.m_list_pet.onClickItem(this, this.onPetIconClick);
    ui.m_btn_left.onClick(this, () => this.onChange(-1));
    ui.m_btn_right.onClick(this, () => this.onChange(1));
    // The filter runs over the whole lineup, so its index is the slot that healthPercent expects.
    // whyNoFight gets the number of pets still standing.
    offer(
      this,
      ui.m_btn_fight,
      () => whyNoFight(this.selectPetList.filter((_, slot) => healthPercent(slot) > 0).length),
      this.onFight,
    );
  }

  override onEnable({ currIndex, cfg }: { currIndex: number; cfg: PetTowerTbl }): void {
    // show and onRunChanged both read cfg, so it is set before anything can call them.
    this.cfg = cfg;
    GSMIns.onReply(eCmdType.teamFight, this, this.onFightResult);
    E.ins.on(EventName.VQ_PET_TOWER_UPDATE, this, this.onRunChanged);
    this.show(currIndex);
  }

  /** A new day, or a fight whose end was lost with the line, may have left this storey behind. */
  private onRunChanged(): void {
    const { pets, layer } = VQPetTowerUtils.tower;
    // On the same storey the current way is drawn again, which brings in the new HP of pets and
    // foes.
    if (pets.length === 0 || layer !== this.cfg.storey) this.close();
    else this.show(this.currIndex);
  }

  private show(currIndex: number): void {
    const { ui, cfg } = this;
    const way = wayOf(cfg, currIndex);
    this.currIndex = currIndex;
    // Taken afresh from the run on each draw, because the data centre may hold a new one by then.
    this.selectPetList = VQPetTowerUtils.tower.pets;
    ui.m_ribbon.title = `第${cfg.storey}层 ${cfg.storeyname}`;
    ui.m_img_layer.url = storeyArt(cfg);
    ui.m_btn_left.visible = ui.m_btn_right.visible = lastWay(cfg) > 1;
    ui.m_power.setVars({ power: StringUtils.convertNum(cfg.storeyneedpower) });
    ui.m_rewards.show(cfg.reward);
    ui.m_list_pet.numItems = Settings.onbattle ?? 0;
    // Without a way of that number, the storey's own parts are drawn and the kind, saying and foes
    // stay as they were.
    if (!way) return;
    ui.m_kind.title = `${PetMgr.getPetTypeCN2(way.kind)} ${currIndex}/${lastWay(cfg)}`;
    // pettype and pettypedesc run in parallel: a kind at index 2 takes the third text. A kind that
    // is not listed gives index -1 and so an empty text; a missing pettype falls back to the
    // first.
    ui.m_saying.text = Settings.pettypedesc?.[Settings.pettype?.indexOf(way.kind) ?? 0] ?? "";
    // Foes already beaten are left out, so the list shortens as the way is cleared.
    const standing = foesOf(way.group).filter(({ percent }) => percent > 0);
    ui.m_list_foe.setData(standing, ({ id, percent }, cell) => {
      cell.m_bar.value = percent;
      // Only the way's own monster takes the way's scale: with a scale of 1.5 it is drawn at 0.8 *
      // 1.5 = 1.2, the others at 0.8.
      void showMonster(id, cell.m_pos, FOE_SCALE * (id === way.monster ? way.scale : 1));
    });
  }

  private onFight(): void {
    // 0 tells the combat manager that no leader was picked.
    VQServerCombatMgr.ins.beginPetTower(this.currIndex, this.selectData?.id ?? 0, this.cfg);
  }
}
