/*
 * Shows the pet screen and keeps its two halves in step: the stands inherited from the editor, and
 * the list of the bag below. `redraw` draws both from the data centre's present state and sets a
 * timer for judging whether a better lineup exists. The list's cells map to pets by their index in
 * `pets`, for clicks and for presses that begin a drag. The key for the best lineup goes through
 * the editor's `edit`, so it meets the same rules and is sent the same way as a lineup made by
 * hand.
 */
import { NodeEvent, type Pointer, timer } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_VQPetBagView } from "../../../res/ui/VQPetBag";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  offer,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { offerJump } from "../jump/offerJump";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PET_CHANGES } from "../VQPet/petChanges";
import { PetMgr } from "../VQPet/PetMgr";
import type { VQPetIcon } from "../VQPet/VQPetIcon";
import { canRise } from "../VQPetDesc/canRise";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { hasPetWonder } from "../VQPetDesc/wonderBonus";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { bestLineup } from "./bestLineup";
import { FormationEditor } from "./FormationEditor";

/** Rows of `VQGamePanel`. */
const BEAST = 1216;
const TOWER = 1242;
/** The search for the best lineup takes as long as a few frames: it waits until the page stands. */
const JUDGE_MS = 800;
const IS_BEST = "已经是最强阵容了";

/** The pet screen: the lineup in its yard, over the bag. */
export class VQPetBagView extends FormationEditor {
  static override ui = UI_VQPetBagView;
  override blockOther = true;
  protected override readonly follows = PET_CHANGES;

  /** The lineup, the others by power, then the mere materials. The data centre's own records. */
  pets: DeputyGS2C[] = [];

  /** One key would change nothing, with the pets as they were in `judged`. */
  private isBest = false;
  /**
   * The state that `isBest` was worked out for, as text; empty until the first judgement.
   */
  private judged = "";

  protected override redraw(): void {
    const { ui } = this;
    this.refreshFormation();
    this.refreshList();
    this.checkHaloOpen();
    ui.m_power.text = `战力 ${StringUtils.convertNum(DC.selfVo.combatPower)}`;
    ui.m_wonder.visible = hasPetWonder();
    timer.once(JUDGE_MS, this, this.judgeLineup);
  }

  checkHaloOpen(): void {
    const { roleType, mainTalentArr, subTalentArr } = DC.selfVo.userRoleTalentData;
    // Role types count from 1, so type 1 reads the first entry. Type 0 finds no main nodes, and
    // the button stays hidden whatever the other nodes are.
    const nodes = [...(mainTalentArr[roleType - 1]?.IdArr ?? []), ...subTalentArr];
    this.ui.m_btn_halo.visible =
      roleType > 0 && zvCfg.PET_HALO_OPEN_CONDITION.some((id) => nodes.includes(id));
  }

  onPetIconClick(cell: VQPetIcon): void {
    const pet = this.petOf(cell);
    if (!pet) return;
    // Materials have no page of their own, only a tip. For others the list goes along in the order
    // shown here.
    if (PetMgr.petIsCommon(pet.cfgId)) FGUITipsManager.ins.showVQTips(pet.cfgId);
    else PetMgr.openPetDescView(pet.id, PetDescTab.Level, this.pets);
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    // Builds the click handler only; the panel opens when the button is pressed.
    const opens = (info: UIInfo) => () =>
      FGUIManager.ins.createOrOpenPanel2(info, { showAni: enumWindowAniType.Scale });
    // Reads `pets` at the time of drawing, so the field must be replaced before the list gets its
    // data, as `refreshList` does.
    ui.m_list_pet.itemRenderer = (index, cell) => this.renderPet(this.pets[index], cell);
    ui.m_list_pet.onClickItem(this, this.onPetIconClick);
    ui.m_list_pet.on(NodeEvent.DOWN, this, this.onListPress);
    ui.m_type.onChanged(this, this.refreshList);
    ui.m_btn_close.onClick(this, this.onClosePanel);
    // A function and not a value, because the judgement comes later and changes with the pets.
    const whyNoBetter = () => (this.isBest ? IS_BEST : undefined);
    offer(this, ui.m_btn_putOn, whyNoBetter, this.onClickPutOn);
    ui.m_btn_switch.onClick(this, this.onClickSwitch);
    ui.m_btn_restrain.onClick(this, opens(UINameConst.VQPetRestrainView));
    ui.m_btn_halo.onClick(this, opens(UINameConst.VQPetHaloView));
    ui.m_btn_resonance.onClick(this, opens(UINameConst.VQPetBondView));
    ui.m_btn_clip.onClick(this, opens(UINameConst.VQPetClipView));
    ui.m_btn_conflate.onClick(this, () => JumpView.openNamed("VQPetConflateView"));
    ui.m_btn_exchange.onClick(this, () =>
      FGUITipsManager.ins.getData(EventName.PET_EXCHANGE_TIP).show(),
    );
    offerJump(this, ui.m_btn_beast, BEAST);
    offerJump(this, ui.m_btn_tower, TOWER);

    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_btn_beast.m_red, VQReddotConst.mythicalAnimals);
    dots.bindReddot(ui.m_btn_tower.m_red, VQReddotConst.playPetTowerReceive);
    dots.bindReddot(ui.m_btn_putOn.m_red, VQReddotConst.petFormation);
    dots.bindReddot(ui.m_btn_conflate.m_red, VQReddotConst.petCompose);
    dots.bindReddot(ui.m_btn_clip.m_red, VQReddotConst.petBagClip);
    dots.bindReddot(ui.m_btn_resonance.m_red, VQReddotConst.petBond);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override stepsAhead(): (() => void)[] {
    return [() => this.redraw()];
  }

  override onEnable(): void {
    this.redraw();
  }

  private refreshList(): void {
    const { m_list_pet, m_type, m_empty, m_count } = this.ui;
    const { deputyBagData, deputyBagCount } = DC.selfVo.bagData;
    const type = m_type.selectedIndex;
    // Leaves out pets without a row, and takes either the materials or the others, never both.
    // Type 0 stands for all types.
    const shown = (pets: readonly DeputyGS2C[], isCommon = false) =>
      PetMgr.sortPetsAsUsed(
        pets.filter(({ cfgId }) => {
          const row = VQPetTbl.getCfg(cfgId);
          return row && Boolean(row.common) === isCommon && (type === 0 || row.type === type);
        }),
      );
    // While a change of the lineup arrives, a pet may be in both lists.
    const bag = deputyBagData.deputyArr.filter(({ id }) => !DC.isDeputyUsed(id));
    // The groups are sorted one by one, so a strong pet of the bag still comes after a weak one of
    // the lineup. Materials fall out of the second group and come in with the third.
    this.pets = [...shown(PetMgr.getLineupPets()), ...shown(bag), ...shown(bag, true)];
    m_list_pet.setData(this.pets);
    m_empty.visible = this.pets.length === 0;
    // The count is taken before the type filter: with 12 pets in the bag it reads 12 under each
    // type. Pets of the lineup are not in it.
    m_count.setVars({ count: bag.length, room: deputyBagCount });
  }

  private renderPet(pet: DeputyGS2C, cell: VQPetIcon): void {
    const isUsed = DC.isDeputyUsed(pet.id);
    cell.setData(pet);
    cell.setPetUsed(isUsed);
    // Pets of the bag never call. The equipment's call goes to the first pet of the list alone,
    // not to the whole lineup.
    cell.m_red.callFor(
      // By its page the player comes to the equipment that fills the bag.
      isUsed &&
        pet === this.pets[0] &&
        VQReddotManager.ins.getReddotCount(VQReddotConst.petEquipDec) > 0,
      isUsed && (PetMgr.checkCanUp(pet)[0] || PetMgr.inst.checkTalentCanUp(pet) || canRise(pet)),
    );
  }

  private petOf(cell: Pointer["target"]): DeputyGS2C | undefined {
    // Undefined where the index has no pet, which both callers check.
    return this.pets[this.ui.m_list_pet.indexOfCell(cell)];
  }

  private onListPress(press: Pointer): void {
    const pet = this.petOf(press.target);
    if (pet) this.onBagPress(pet, press);
  }

  private onClickSwitch(): void {
    const { m_c1 } = this.group;
    // Turns 0 into 1 and 1 into 0, the two arrangements for which the editor has poses.
    m_c1.selectedIndex = 1 - m_c1.selectedIndex;
    // The stands must be drawn anew, since the pose and the offsets depend on the arrangement.
    this.refreshFormation();
  }

  private get shown(): (DeputyGS2C | null)[] {
    return this.editPets.map(({ pet }) => pet);
  }

  private judgeLineup(): void {
    const pets = DC.getAllDeputy().map(({ id, cfgId, lv }) => [id, cfgId, lv]);
    // Goes by slot, and an empty one becomes null in the text, so the same pets in other places
    // count as a new state.
    const standing = this.shown.map((pet) => pet?.id);
    // What the lineup wears and has learnt is in the power.
    const state = JSON.stringify([standing, DC.selfVo.combatPower, pets]);
    // The search runs only if something has changed since the last judgement; otherwise the
    // earlier answer stands.
    if (state !== this.judged) this.isBest = !PetMgr.checkChange(bestLineup(), this.shown);
    this.judged = state;
  }

  private onClickPutOn(): void {
    // Searches afresh and does not rely on `isBest`, which may lag behind the pets until the timer
    // has run.
    const lineup = bestLineup();
    if (PetMgr.checkChange(lineup, this.shown)) this.edit(lineup);
    else FloatEffect.upItems(IS_BEST);
  }
}
