/*
 * Shows prepared attribute data in two forms, chosen by the tab: an overview split into main and
 * other attributes, or groups that fold. `onEnable` stores the data and sets the heading, and
 * `refresh` draws whichever form is selected. Both forms end in `renderValue`, which ties each
 * cell to its explanation. One popup serves them all and lives until the view is disabled.
 */
import { type UIObject, uiRoot } from "../../../../engine";
import { FuncModuleEnum } from "../../../message/enums";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { signURL } from "../../../res/ui/VQCommon";
import {
  type UI_VQPropCell,
  UI_VQPropDetail2View,
  type UI_VQPropGroup,
  UI_VQPropPopup,
} from "../../../res/ui/VQPropDetail";
import { FUIBase } from "../../manager/FGUI";
import { type PropData, type PropGroup, type ShowProp, VQPropTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { VQPropMgr } from "../VQProp/VQPropMgr";

const MODULE_NAMES: Record<FuncModuleEnum, string> = {
  [FuncModuleEnum.Equip]: "装备",
  [FuncModuleEnum.Soul]: "魂灯",
  [FuncModuleEnum.Collection]: "藏品",
  [FuncModuleEnum.LingBao]: "灵宝",
};

/**
 * Icon names for main attributes. A key without an entry here gets the defence sign.
 */
const SIGNS: Partial<Record<string, string>> = {
  HP: "life",
  ATK: "attack",
  DEF: "defence",
  SPEED: "speed",
  SHIELD: "shield",
};

/** Without a module, the attributes are all that the player has. */
export type PropDetailArgs = [data: PropData, player: SharedUserData, module?: FuncModuleEnum];

/** What one module of growth gives the player: an overview, and all attributes in groups that fold. */
export class VQPropDetail2View extends FUIBase<UI_VQPropDetail2View> {
  static override ui = UI_VQPropDetail2View;

  private props: PropData = { main: [], other: [], groups: [] };
  private popup: UI_VQPropPopup | undefined;

  override onAwake(): void {
    const { m_c1 } = this.ui;
    m_c1.onChanged(this, this.refresh);
  }

  override onEnable([data, player, module]: PropDetailArgs): void {
    this.props = data;
    this.ui.m_module.setVars({ name: module ? MODULE_NAMES[module] : "总" });
    // A module's power is counted from the player, not from `data`, so both arguments must belong
    // to the same player.
    const power = module ? VQPropMgr.getModPower(module, player) : player.combatPower;
    this.ui.m_power.text = StringUtils.convertNum(power);
    // Called directly because opening with new data need not change the selected tab.
    this.refresh();
  }

  override onDisable(): void {
    // Hidden before it is disposed, then cleared, so that the next `explain` creates a new popup
    // instead of reusing a disposed one.
    if (this.popup) uiRoot.hidePopup(this.popup);
    this.popup?.dispose();
    this.popup = undefined;
  }

  private refresh(): void {
    const { ui } = this;
    const { main, other, groups } = this.props;
    // Index 1 is the grouped form, and the overview's lists are left as they are.
    if (ui.m_c1.selectedIndex === 1) {
      ui.m_list.setData(groups, (group, row) => this.renderGroup(group, row));
      return;
    }
    // Souls, for one, strengthen the whole team and give the hero himself nothing.
    const given = main.filter(({ value }) => value !== 0);
    ui.m_otherTitle.visible = given.length > 0;
    ui.m_list_main.setData(given, (prop, cell) => {
      cell.m_icon.icon = signURL(SIGNS[prop.uid] ?? "defence");
      this.renderValue(prop, cell);
    });
    ui.m_list_other.setData(other, (prop, cell, index) => this.renderProp(prop, cell, index));
    ui.m_empty.visible = other.length === 0;
  }

  private renderGroup(group: PropGroup, row: UI_VQPropGroup): void {
    row.m_head.title = `${group.type}属性`;
    row.m_head.m_arrow.flipY = group.isOpen;
    row.m_c1.selectedPage = group.isOpen ? "open" : "folded";
    row.m_list.setData(group.propDatas, (prop, cell, index) => this.renderProp(prop, cell, index));
    row.m_head.setClick(() => {
      // The fold is kept on the group object, so it survives a switch of tabs and lasts as long as
      // the caller's data does.
      group.isOpen = !group.isOpen;
      this.renderGroup(group, row);
    });
  }

  private renderProp(prop: ShowProp, cell: UI_VQPropCell, index: number): void {
    // Alternates between two looks by row: indexes 0 and 2 share one, 1 and 3 the other.
    cell.m_c1.selectedIndex = index % 2;
    cell.m_state.selectedPage = prop.value === 0 ? "none" : "some";
    this.renderValue(prop, cell);
  }

  private renderValue(
    prop: ShowProp,
    cell: UIObject & Pick<UI_VQPropCell, "m_title" | "m_value">,
  ): void {
    cell.m_title.text = prop.name;
    // The value is already in display form here, so the unit is simply appended, as in 12.5 with
    // %.
    cell.m_value.text = `${prop.value}${prop.unit}`;
    cell.setClick(() => this.explain(prop.uid, cell.m_title));
  }

  private explain(key: string, beside: UIObject): void {
    const row = VQPropTbl.getCfg(key);
    // An attribute without a table row or a description opens nothing.
    if (!row?.desc2) return;
    // Created on the first tap and filled anew for later ones.
    const popup = (this.popup ??= UI_VQPropPopup.create());
    popup.m_title.text = row.name;
    popup.m_desc.text = row.desc2;
    uiRoot.showPopup(popup, beside);
  }
}
