/*
 * Shows three schools of guild skills as tabs, with the next skill to learn and its price below. A
 * redraw first rebuilds the entries from the tables and the player's levels, then refreshes the
 * tabs, the skill cells and the details. Picking a tab only moves the type controller, whose
 * change handler does the same refresh without rebuilding the entries. An upgrade locks the page
 * until new data or a failure releases it.
 */
import { VQModuleEm } from "../../../message/enums";
import { type SkillCell, UI_VQGuildMasterView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildMasterTbl } from "../../tbl";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { MASTERY_TYPES, masteryLevel, nextSkill, skillProps, whyNoLesson } from "./rules";
import { VQGuildMasterMgr } from "./VQGuildMasterMgr";
import { skillIcon } from "./skillIcon";

/**
 * One skill's row with the player's level at the time of the last redraw. The skill tip gets the
 * same object.
 */
export interface MasterEntry {
  id: number;
  step: number;
  cfg: VQGuildMasterTbl;
  lv: number;
}

/**
 * Currency bar modules in the order of the types, so type 1 takes index 0.
 */
const modules = [VQModuleEm.VQGuildMaster1, VQModuleEm.VQGuildMaster2, VQModuleEm.VQGuildMaster3];
/**
 * Pages of a skill cell's m_c1 controller.
 */
const [CLOSED, LEARNING, LEARNED] = [0, 1, 2];

/** The practice ground: three schools, whose skills are learned one after another. */
export class VQGuildMasterView extends FUIBase<UI_VQGuildMasterView> {
  static override ui = UI_VQGuildMasterView;
  override blockOther = true;

  /**
   * Both events alter what the page reads: the learned levels, and the role's grade that a lesson
   * may require.
   */
  protected override readonly follows = [
    EventName.VQ_GUILD_MASTER_REFRESH,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];
  private _masterData1: MasterEntry[] = [];
  private _masterData2: MasterEntry[] = [];
  private _masterData3: MasterEntry[] = [];
  /**
   * An index into the shown entries, from 0; -1 when there is nothing to select.
   */
  private _selectIdx = -1;
  private _selectMasterId = -1;
  /** Not while a lesson is under way. */
  private _canClick = true;
  /**
   * Kept as a field because its module changes with the tab and it must be destroyed together with
   * the view.
   */
  private bar!: VQCurrencyBar;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    this.tabs.forEach((tab, at) => {
      tab.onClick(this, () => this.onClickTab(at + 1));
      VQReddotManager.ins.bindReddot(
        tab.m_red,
        VQReddotConst[`guildMasterType${MASTERY_TYPES[at]}`],
      );
    });
    ui.m_type.onChanged(this, this.onStateChanged);
    offer(this, ui.m_btn_lvup, this.whyNoLesson, this.onClickLvup);
    ui.m_cost.onChanged(this, this.refreshDot);
    ui.m_btn_prop.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMasterPropView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    this.bar = new VQCurrencyBar(ui.m_top);
    this.bar.onAwake();
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  override onDestroy(): void {
    this.bar.onDestroy();
  }

  /**
   * Tab order is type order: the tab at index 0 belongs to type 1.
   */
  private get tabs() {
    const { m_btn_tab1, m_btn_tab2, m_btn_tab3 } = this.ui;
    return [m_btn_tab1, m_btn_tab2, m_btn_tab3];
  }

  private get shown(): MasterEntry[] {
    return this.entriesOf(this.ui.m_type.selectedIndex + 1);
  }

  private entriesOf(type: number): MasterEntry[] {
    return [this._masterData1, this._masterData2, this._masterData3][type - 1];
  }

  /**
   * Levels are copied into the entries, so this must run again after a lesson; a mere change of
   * tab can use what is there.
   */
  private getData(): void {
    const learned = DC.selfVo.userGuildMasterData;
    [this._masterData1, this._masterData2, this._masterData3] = MASTERY_TYPES.map((type) =>
      VQGuildMasterTbl.getCfgArrByType(type).map((cfg) => ({
        id: cfg.id,
        step: cfg.step,
        cfg,
        lv: masteryLevel(learned, cfg.id),
      })),
    );
  }

  private onClickTab(tab: number): void {
    const { m_type, m_switch } = this.ui;
    // A change of tab ends in onStateChanged, which frees the lock, so switching during a lesson
    // would allow a second request before the first is answered.
    if (!this._canClick || m_type.selectedIndex === tab - 1) return;
    m_type.selectedIndex = tab - 1;
    m_switch.play();
  }

  private onStateChanged(): void {
    const { ui } = this;
    const type = ui.m_type.selectedIndex + 1;
    // The redraw after a successful lesson passes through here and releases the lock that
    // onClickLvup took. A failed one releases it in its own callback.
    this._canClick = true;
    ui.m_bg.icon = `dynamic/ui/uibg/master_bg${type}.png`;
    this.bar.currModule = modules[type - 1];
    this.tabs.forEach((tab, at) => {
      tab.selected = at + 1 === type;
      // Its skills are learned one after another, so each lesson raises the school.
      const lessons = this.entriesOf(at + 1).reduce((sum, { lv }) => sum + lv, 0);
      tab.title = `${["力道", "底子", "照应"][at]} ${lessons}级`;
    });
    this.refreshSkills();
  }

  /** The next one to learn is selected; after the last, the last. */
  private refreshSkills(): void {
    const { ui, shown } = this;
    const next = nextSkill(DC.selfVo.userGuildMasterData, ui.m_type.selectedIndex + 1);
    // Rows are compared by identity, so both lookups have to hand out the same row objects.
    this._selectIdx = next ? shown.findIndex(({ cfg }) => cfg === next) : shown.length - 1;
    this._selectMasterId = shown[this._selectIdx]?.id ?? -1;
    ui.m_skills.setData(shown, (entry, cell: SkillCell, at) => {
      const { cfg, lv } = entry;
      const isNext = at === this._selectIdx && next !== undefined;
      cell.m_icon.icon = skillIcon(cfg);
      cell.m_name.text = cfg.step_name;
      cell.m_lv.title = `${lv}/${cfg.maxlevel}`;
      // With a top level of 5, skills at 5, 2 and 0 become LEARNED, LEARNING and CLOSED.
      cell.m_c1.selectedIndex = lv >= cfg.maxlevel ? LEARNED : isNext ? LEARNING : CLOSED;
      cell.m_select.visible = isNext;
      cell.setClick(() => this.onClickSkill(at + 1));
    });

    const entry = shown[this._selectIdx];
    // A school without skills leaves the details below untouched.
    if (!entry) return;
    const { cfg, lv } = entry;
    // Only the skill's first attribute is shown. A value of 20 per level gives "60" at level 3.
    const valueAt = (level: number) => `${skillProps(cfg, level)[0]?.[1] ?? 0}`;
    ui.m_name.text = `${cfg.step_name} ${lv}/${cfg.maxlevel}`;
    // The placeholder goes because the number has a field of its own.
    ui.m_growth.m_title.text = cfg.props_desc1.replace("+{0}", "");
    ui.m_growth.m_value.text = valueAt(lv);
    // With everything learned, the next value, the arrow and the price disappear, while the last
    // skill stays described.
    ui.m_growth.m_next.text = next ? valueAt(lv + 1) : "";
    ui.m_growth.m_arrow.visible = next !== undefined;
    ui.m_cost.visible = next !== undefined;
    ui.m_cost.show(cfg.cost);
    ui.m_desc.setVars({ text: cfg.step_desc });
    ui.m_note.text = this.whyNoLesson() ?? "";
    this.refreshDot();
  }

  private whyNoLesson(): string | undefined {
    // An index of -1 goes with an empty list, for which at() gives undefined, so there is no
    // reason to show.
    const entry = this.shown.at(this._selectIdx);
    return entry && whyNoLesson(entry.cfg, entry.lv, DC.selfVo.shipGrade);
  }

  private refreshDot(): void {
    const { m_btn_lvup, m_cost } = this.ui;
    m_btn_lvup.m_red.improves = m_cost.isEnough;
  }

  /**
   * `skill` counts from 1, as the cells pass it.
   */
  private onClickSkill(skill: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTipsMasterSkillView, {
      args: this.shown[skill - 1],
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  private onClickLvup(): void {
    const entry = this.shown[this._selectIdx];
    if (!this._canClick || !entry) return;
    // Checked before the lock is taken, so a player who can't pay is not left with a locked page.
    if (!DC.chkItemCostEnough(entry.cfg.cost)) return;
    this._canClick = false;
    VQGuildMasterMgr.ins.upgrade(this, this._selectMasterId, () => (this._canClick = true));
  }

  protected override redraw(): void {
    // The entries come first, since the tab titles, cells and details all read them.
    this.getData();
    this.onStateChanged();
  }
}
