/*
 * Draws a pet's level, cost and growth, and starts its level-up, revert, change, lineup and
 * rebirth actions. refresh and onUpClick both take their goal from targetLevel, so the cost and
 * growth on show belong to the levels that a click asks for. _openLv holds the level at which the
 * pet came on the page; what was gained since is reported when the page is disabled or steps to
 * another pet.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DeputyLevelUpC2GS, DeputyLevelUpGS2C } from "../../../message/game/UserDeputyData";
import { UI_VQPetDescLevelView } from "../../../res/ui/VQPetDesc";
import { askRecord, isAsking } from "../../manager/ask";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, offer, UINameConst } from "../../manager/FGUI";
import { type AttrPair, VQPetRebirthTbl, VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { SHOWN_PROPS, showGrowth } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { lineupRefusal } from "../VQPet/rules/formation";
import { levelCost, reachableLevel } from "../VQPet/rules/conversion";
import { VQPropMgr } from "../VQProp/VQPropMgr";
import { PetDescPage, type PetPageArgs } from "./PetDescPage";
import { canBeReborn } from "./rebirth";

/** The first page of a pet's window: levels, and its place in the lineup. */
export class VQPetDescLevelView extends PetDescPage<UI_VQPetDescLevelView> {
  static override ui = UI_VQPetDescLevelView;
  override closesOnMask = true;

  readonly showProp = SHOWN_PROPS;
  _propTmp: AttrPair[] = [];
  _nextLvProp: AttrPair[] = [];
  /** The pet's level when it came on this page. */
  _openLv = 0;

  /** A level-up is under way. */
  get msgLock(): boolean {
    return isAsking(this, DeputyLevelUpC2GS);
  }

  refresh(): void {
    const { ui, pet } = this;
    if (!pet) return;
    const [mayRise, refusal] = PetMgr.checkLvUpCondition(pet, pet.lv + 1);
    const [canRise] = PetMgr.checkCanUp(pet);
    const lv = this.targetLevel(pet);
    const top = PetMgr.getMaxLv(pet);
    this._propTmp = VQPropMgr.getPetProp({ pet });
    // `mod` is the number of levels to add: a pet of level 10 with goal 15 passes 5. Where no rise
    // is allowed it is 0, and showGrowth gets no second list.
    this._nextLvProp = VQPropMgr.getPetProp({ pet, mod: mayRise ? lv - pet.lv : 0 });
    showGrowth(ui.m_prop, this._propTmp, mayRise ? this._nextLvProp : undefined, this.showProp);
    ui.m_isTop.selectedIndex = mayRise ? 0 : 1;
    ui.m_cost.show(mayRise ? levelCost(pet.cfgId, pet.lv, lv) : []);
    ui.m_goal.text = mayRise ? `升到 ${lv} 级` : refusal;
    ui.m_hint.text = `当前品质最高 ${top} 级`;
    const wonder = VQPropMgr.getPetWonderSkillAddValue(pet.lv);
    ui.m_wonder.setVars({ value: wonder });
    ui.m_wonder.visible = wonder > 0;
    // From level 10, goal 15 reads 升5级, while goal 11 keeps the plain 升级.
    ui.m_up.set({ title: lv > pet.lv + 1 ? `升${lv - pet.lv}级` : "升级", grayed: !mayRise });
    ui.m_up.m_red.improves = canRise;
    ui.m_formation.title = PetMgr.getPetFormationIdx(pet) > 0 ? "下阵" : "上阵";
    ui.m_rebirth.visible = VQPetRebirthTbl.getCfgPetId(pet.cfgId) !== undefined;
    ui.m_rebirth.m_red.improves = canBeReborn(pet);
  }

  onUpClick(): void {
    const { pet } = this;
    // Until the answer is in, the pet still has its old level, so a second click would send the
    // same curLv again; it is dropped.
    if (!pet || this.msgLock) return;
    const [mayRise, refusal] = PetMgr.checkLvUpCondition(pet, pet.lv + 1);
    if (!mayRise) return void FloatEffect.upItems(refusal);
    const lv = this.targetLevel(pet);
    // targetLevel gives at least the next level even when the stock can't pay for it, so the cost
    // must be tested before the request goes out.
    if (!DC.chkItemCostEnough(levelCost(pet.cfgId, pet.lv, lv))) return;
    const request = DeputyLevelUpC2GS.with({ depId: pet.id, curLv: pet.lv, count: lv - pet.lv });
    askRecord(this, request, { answer: DeputyLevelUpGS2C });
  }

  onRevertClick(): void {
    if (!this.pet) return;
    const tips = FGUITipsManager.ins.getData(EventName.PET_REVERT_TIP);
    tips.pet = this.pet.copyOne();
    tips.show();
  }

  onChangeClick(): void {
    const { pet } = this;
    if (!pet) return;
    const tips = FGUITipsManager.ins.getData(EventName.PET_CHANGE_TIP);
    tips.selectPet = pet;
    tips.show();
  }

  onFormationClick(): void {
    const { pet } = this;
    if (!pet || !VQPetTbl.getCfg(pet.cfgId)) return;
    const slot = PetMgr.getPetFormationIdx(pet);
    // An index above 0 means that the pet stands in the lineup, and the button takes it off. For
    // putOn a free place is a precondition: whyNoPlace tests it, this method does not.
    if (slot > 0) PetMgr.putOff(slot);
    else PetMgr.putOn(PetMgr.getOneFormationPos(), pet);
    this.closePanel();
  }

  /**
   * The reason against the lineup button, or undefined. A pet that already stands there may leave
   * without a test. For another one there must be a free place first; then lineupRefusal judges
   * the present lineup with this pet appended, as it would be after the click.
   */
  private whyNoPlace(): string | undefined {
    const { pet } = this;
    if (!pet || PetMgr.getPetFormationIdx(pet) > 0) return undefined;
    return PetMgr.getOneFormationPos()
      ? lineupRefusal([...PetMgr.inst.getArranged().values(), pet])
      : "没有空位了，可回灵兽页把它拖上台替换";
  }

  closePanel(): void {
    this.close();
  }

  override onClosePanel(): void {
    this.closePanel();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_mask.url = `dynamic/ui/uibg/${UINameConst.VQPetDescLevelView.bg}.jpg`;
    ui.m_back.onClick(this, this.closePanel);
    ui.m_up.onClick(this, this.onUpClick);
    // Ticked before the handler is attached, so this assignment can't set off a refresh.
    ui.m_oneKeyUp.selected = true;
    ui.m_oneKeyUp.onChanged(this, this.refresh);
    ui.m_revert.onClick(this, this.onRevertClick);
    // Level 1, or no pet at all, is refused; level 2 is enough.
    const whyNoChange = () => ((this.pet?.lv ?? 0) > 1 ? undefined : "没升级过的不可以转化");
    offer(this, ui.m_change, whyNoChange, this.onChangeClick);
    offer(this, ui.m_formation, this.whyNoPlace, this.onFormationClick);
    ui.m_rebirth.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetRebirthView, {
        args: this.petId,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  override onEnable(args?: PetPageArgs): void {
    super.onEnable(args);
    // Read after super.onEnable has been given the arguments, so that the level is that of the pet
    // they name.
    this._openLv = this.pet?.lv ?? 0;
  }

  override onDisable(): void {
    this.reportLevels();
  }

  protected override onStep(petId: number): void {
    // Must come before super.onStep, while this.pet is still the old one. With a pet opened at 10
    // and now at 13, it reports 3; after a step to a pet of level 40 it would report 30. The base
    // level is then taken anew from the next pet.
    this.reportLevels();
    super.onStep(petId);
    this._openLv = this.pet?.lv ?? 0;
  }

  /** With one key, as far as the stock reaches; always at least the next. */
  private targetLevel(pet: DeputyGS2C): number {
    // Example at level 10: without the tick the goal is 11; with it, a reach of 14 gives 14, and a
    // reach of 10 is lifted to 11, so there is still a next level to price.
    if (!this.ui.m_oneKeyUp.selected) return pet.lv + 1;
    return Math.max(
      pet.lv + 1,
      reachableLevel(pet, DC.getShipGrade(), (key) => DC.getItemCostNum(key)),
    );
  }

  private reportLevels(): void {
    // A pet that is gone counts as level 0, and one that was set back is below its opening level;
    // both give a negative gain, which is not reported.
    const gained = (this.pet?.lv ?? 0) - this._openLv;
    if (gained > 0) DataCenter.ShuShuClient("养成行为", "灵兽", "升级页签打开", "", gained);
  }
}
