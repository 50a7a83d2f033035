/*
 * Lets the player choose an element and opens the rally panel with it. The choice is kept twice:
 * in the tip for the rally being called, and in a shared object from which later tips take it up
 * again. Each redraw ends by selecting that shared choice, so a change of the event while he reads
 * does not reset it.
 */
import { UI_VQGuildWorldTip7 } from "../../../../res/ui/VQGuildWorld";
import { FGUIManager, offer, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQGuildWorldBossSettingTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { PetMgr } from "../../VQPet/PetMgr";
import { ELEMENT_NAMES } from "../../VQRoleTalent/elements";
import { monsterOf } from "../rules/targets";
import { CellTip } from "./CellTip";

/**
 * Holds a position in proType, not the element's number; it begins with the first.
 */
class LastChoice {
  index = 0;
}

/** A rally with an element: the pets that have it strike harder. */
export class VQGuildWorldTip7 extends CellTip<UI_VQGuildWorldTip7> {
  static override ui = UI_VQGuildWorldTip7;
  /** Fire, ice, wind, as a rally carries them. */
  static readonly proType: readonly number[] = [1, 2, 3];

  /**
   * Less than half the base's 0.7.
   */
  protected override readonly figureScale = 0.33;
  /** What he has chosen last, in whichever tip. */
  static get lastSelectType(): number {
    return single(LastChoice).index;
  }

  private selected = 0;

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_btn_mass, this.whyNoRally, this.onMass);
    this.ui.m_list_type.onClickItem(this, (cell) =>
      this.selectTypeIndex(this.ui.m_list_type.cells.indexOf(cell)),
    );
  }

  /**
   * Runs on a click and at the end of each redraw; the shared choice, the list and the words
   * change together here.
   */
  selectTypeIndex(index: number): void {
    const { m_list_type: types, m_lab_bless: words } = this.ui;
    const { proType } = VQGuildWorldTip7;
    this.selected = single(LastChoice).index = index;
    // The table holds hundredths of a percent: 1500 is shown as 15%. A missing entry gives 0.
    const percent = (VQGuildWorldBossSettingTbl.prop_up?.[0]?.[1] ?? 0) / 100;
    types.setData(proType, (type, cell) => {
      cell.m_title.text = `${ELEMENT_NAMES[type]}·${PetMgr.getPetTypeCN2(type)}`;
    });
    types.selectedIndex = index;
    // A position outside proType, such as the -1 of a cell not found, gives no name, and the words
    // stay as they were.
    const name = ELEMENT_NAMES[proType[index]];
    if (name)
      words.text = `${name}系祝福,每多1只[color=#CF1B1E]${name}系属性[/color]灵兽,集结伤害+${percent}%`;
  }

  onMass(): void {
    const { mapGridData, slgGridData, evtData } = this;
    // The fourth argument is the element's number, not its position: position 1 passes 2.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamCreate, {
      args: [mapGridData, slgGridData, evtData, VQGuildWorldTip7.proType[this.selected]],
      ...{ isCloseOther: false, destroyOther: false },
    });
  }

  protected override redraw(): void {
    super.redraw();
    const { ui, evtData } = this;
    if (!evtData) return;
    const monster = monsterOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    ui.m_lab_power.setVars({ power: StringUtils.convertNum(monster?.power ?? 0) });
    this.showRewards(ui.m_list_reward);
    this.selectTypeIndex(VQGuildWorldTip7.lastSelectType);
  }
}
