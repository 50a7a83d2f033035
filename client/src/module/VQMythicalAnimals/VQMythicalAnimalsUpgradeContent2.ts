/*
 * Shows the look in use with its skills, and a change panel where another look can be tried on
 * before it is asked for. listSkins builds the list of looks and picks the selected index; redraw
 * then derives the preview skill, the button state and the figure from that selection. A tap on a
 * head moves the index and redraws, while onChange sends the request. Selecting changes nothing
 * outside this page.
 */
import type {
  SkillRow,
  SkinHead,
  UI_VQMythicalAnimalsUpgradeContent2,
} from "../../../res/ui/VQMythicalAnimals";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQMythicalAnimalsSettingTbl as Settings, VQMythicalAnimalsSkinTbl } from "../../tbl";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { TipsSelectType } from "../Tips/TipsSelectData";
import { headIcon, showPedestal, showSkillRow } from "./beastLook";
import { skillsOf } from "./rules/abilities";
import { OWN_LOOK } from "./rules/stages";
import { VQMythicalAnimalsUtils } from "./VQMythicalAnimalsUtils";

const CHANGE_PANEL = 1;

/** The look in use with its skills, and the change to another. */
export class VQMythicalAnimalsUpgradeContent2 extends FUIBase<UI_VQMythicalAnimalsUpgradeContent2> {
  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  skillIdArr: number[] = [];
  /** The skills that the selected look would bring. */
  skillPreIdArr: number[] = [];
  /**
   * Starts with OWN_LOOK, followed by the skins owned; selectedIndex is a position in it, not a
   * skin id.
   */
  skinIdArr: number[] = [];
  selectedIndex = 0;

  /**
   * An index outside the list, as before the list is first filled, counts as the stage's own look.
   */
  private get selectedSkin(): number {
    return this.skinIdArr[this.selectedIndex] ?? OWN_LOOK;
  }

  protected override redraw(): void {
    this.showSkillList();
    this.showSkillList(true);
    this.refreshChangeBtn();
    this.showSpine();
  }

  refreshChangeBtn(): void {
    const { ui } = this;
    const isInUse = this.selectedSkin === DC.selfVo.dogzMsg.skin;
    ui.m_list_skin.numItems = this.skinIdArr.length;
    ui.m_c2.selectedIndex = Number(isInUse);
  }

  /**
   * The skills in use come ready from dogzMsg. The preview is computed by skillsOf from the same
   * stage, but with the selected skin and its level.
   */
  showSkillList(isPreview = false): void {
    const { stage, skill } = DC.selfVo.dogzMsg;
    if (isPreview) {
      const skin = this.selectedSkin;
      // A look changes only the move, which comes first.
      this.skillPreIdArr = skillsOf(
        { stage, skin, skinLv: DataCenter.getDogzSkinLv(skin) },
        DC.dogzData,
      ).slice(0, 1);
      this.ui.m_list_preview.numItems = this.skillPreIdArr.length;
    } else {
      // Copied, so that the page does not hold the shared array itself.
      this.skillIdArr = [...skill];
      this.ui.m_list_skill.numItems = skill.length;
    }
  }

  /** On the change panel it tries the selected look on. */
  showSpine(): void {
    if (this.destroyed) return;
    const isTrying = this.ui.m_c1.selectedIndex === CHANGE_PANEL;
    showPedestal(
      this.ui,
      isTrying
        ? VQMythicalAnimalsUtils.getMonId(this.selectedSkin)
        : VQMythicalAnimalsUtils.getCurrMonId(),
    );
  }

  onSkinRender(index: number, cell: SkinHead): void {
    const id = this.skinIdArr[index];
    // The stage's own look takes its head from the first id in the settings, other looks from
    // their row in the skin table.
    const monId =
      id === OWN_LOOK ? Settings.unlock_skin?.[0] : VQMythicalAnimalsSkinTbl.getCfg(id)?.skin;
    const icon = headIcon(Number(monId));
    cell.m_c1.selectedIndex = Number(id === DC.selfVo.dogzMsg.skin);
    cell.m_c2.selectedIndex = Number(index === this.selectedIndex);
    if (icon) cell.icon = icon;
  }

  onSkillRender(index: number, cell: SkillRow): void {
    showSkillRow(cell, this.skillIdArr[index]);
  }

  onSkillPreRender(index: number, cell: SkillRow): void {
    showSkillRow(cell, this.skillPreIdArr[index]);
  }

  onClickItem(_cell: SkinHead, index: number): void {
    // The index is set first, because each part that redraw refreshes reads selectedSkin.
    this.selectedIndex = index;
    this.redraw();
  }

  onChange(): void {
    DataCenter.reqMythicalAnimalsUseSkin(this.selectedSkin);
  }

  onUp(): void {
    // Hands over the look in use, even if another one is selected here.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsSkinView, {
      args: DC.selfVo.dogzMsg.skin,
    });
  }

  onBack(): void {
    this.ui.m_c1.selectedIndex = 0;
  }

  onTip(): void {
    const notice = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
    notice.type = TipsSelectType.Notice;
    notice.context = "换上幻化后，它的招式会代替本阶的招式。其余技能和属性不变。";
    notice.show();
  }

  /**
   * Switching panels selects the look in use again, so one that was merely tried on is dropped.
   */
  onStateChanged(): void {
    this.listSkins();
    this.redraw();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_up.onClick(this, this.onUp);
    ui.m_btn_back.onClick(this, this.onBack);
    ui.m_btn_tip.onClick(this, this.onTip);
    // The reason compares the same two skins as refreshChangeBtn, so the button refuses exactly
    // when the look is shown as in use.
    offer(
      this,
      ui.m_btn_change,
      () => (this.selectedSkin === DC.selfVo.dogzMsg.skin ? "已在使用" : ""),
      this.onChange,
    );
    ui.m_btn_panel.onClick(this, () => (ui.m_c1.selectedIndex = CHANGE_PANEL));
    ui.m_c1.onChanged(this, this.onStateChanged);
    ui.m_list_skin.onClickItem(this, this.onClickItem);
    ui.m_list_skin.itemRenderer = (index, cell) => this.onSkinRender(index, cell);
    ui.m_list_skill.itemRenderer = (index, cell) => this.onSkillRender(index, cell);
    ui.m_list_preview.itemRenderer = (index, cell) => this.onSkillPreRender(index, cell);
  }

  /**
   * [true, 3] opens the change panel with skin 3 selected, if it is owned. The index of m_c1 is
   * set before listSkins: should that run onStateChanged, which picks the look in use, the call
   * after it still selects the skin asked for.
   */
  override onEnable(dataArr?: [showsChange: boolean, skinId?: number]): void {
    this.ui.m_c1.selectedIndex = dataArr?.[0] ? CHANGE_PANEL : 0;
    this.listSkins(dataArr?.[1]);
    this.redraw();
  }

  /**
   * Object keys are strings, so they become numbers before they are compared with skin ids. With
   * skin 1 at level 5 and skin 2 at level 0 the list is OWN_LOOK and 1.
   */
  private listSkins(selected = DC.selfVo.dogzMsg.skin): void {
    const owned = Object.keys(DC.dogzData.skin)
      .map(Number)
      .filter((id) => DataCenter.getDogzSkinLv(id) > 0);
    this.skinIdArr = [OWN_LOOK, ...owned];
    // A skin that is not in the list leaves the index where it was.
    if (this.skinIdArr.includes(selected)) this.selectedIndex = this.skinIdArr.indexOf(selected);
  }
}
