/*
 * Draws the talent tree of the selected stage: links from each group to those it leads to, and a
 * clickable node per group. A full redraw rebuilds the tree from the layout table, whereas a
 * change of red dots refreshes only marks, points and tabs. The nodes map connects the two: the
 * rebuild fills it and the refresh walks it. Clicking a node opens its details, and the reset
 * button opens the confirmation unless an obstacle stands in the way.
 */
import { shape } from "../../../../engine";
import { onDark, signURL } from "../../../res/ui/VQCommon";
import {
  TalentNode,
  type StageTab,
  type UI_VQMythicalAnimalsTalentView,
} from "../../../res/ui/VQMythicalAnimals";
import { DataCenter, DC } from "../../manager/DataCenter";
import { TALENT_INACTIVE } from "../../manager/DataCenter/rules/beast";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import {
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTalentLayoutTbl,
  VQMythicalAnimalsTalentTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import {
  owesMilestone,
  owesMilestones,
  talentCalls,
  VQMythicalAnimalsTalentRedData,
} from "./redData";
import { isTalentOpen, stageOfTalents, talentRows } from "./rules/talents";
import { showStageTab } from "./stageTabs";
import { StringUtils } from "../../utils/StringUtils";

/** From node to node. */
const STEP = { x: 290, y: 290 };
const NODE_RADIUS = 78;
const LINK_WIDTH = 12;
const DARK_LINK = "#3A5C78";

interface Spot {
  x: number;
  y: number;
}

/** The talent tree of one stage. */
export class VQMythicalAnimalsTalentView extends FUIBase<UI_VQMythicalAnimalsTalentView> {
  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  /**
   * An index into typeArr and not a type itself; the type getter translates it.
   */
  private lastSelection = 0;
  /** By group. */
  private readonly nodes = new Map<number, ReturnType<typeof TalentNode.create>>();
  /**
   * The callback stays registered until the view is destroyed, so it must do nothing while the
   * view is not open. As a field it can be unregistered by the same reference.
   */
  private readonly onRedChanged = () => this.isOpening && this.refreshMarks();

  get type(): number {
    return VQMythicalAnimalsTalentTbl.typeArr[this.lastSelection];
  }

  protected override redraw(): void {
    const { ui, type } = this;
    ui.m_title.title = `${type}阶天赋`;
    ui.m_level.m_value.text = String(DataCenter.getDogzTalentAllLevel());
    ui.m_btn_reset.grayed = resetObstacle() !== undefined;
    ui.m_lock.set({
      title: `神兽${stageOfTalents(type)}阶解锁`,
      visible: DataCenter.dogzStage < stageOfTalents(type),
    });
    // The tree comes before the marks, because refreshMarks puts its dots on the nodes created
    // here.
    this.refreshNodeTree();
    this.refreshMarks();
    // Set after refreshMarks has given the list its tabs.
    ui.m_list_tab.selectedIndex = this.lastSelection;
  }

  /** The nodes stay: one of them may be under the finger. */
  private refreshMarks(): void {
    const { ui } = this;
    ui.m_points.m_value.text = StringUtils.convertNum(
      DC.getItemCostNum(Settings.talent_point ?? 0),
    );
    ui.m_list_tab.numItems = VQMythicalAnimalsTalentTbl.typeArr.length;
    for (const [group, node] of this.nodes) {
      const rows = talentRows(this.type, group);
      node.m_red.callFor(owesMilestone(rows), talentCalls(rows));
    }
  }

  refreshNodeTree(): void {
    const spots = spotsOf(this.type);
    this.ui.m_box_tree.removeChildren(true);
    // The map must be emptied along with the box, or groups of the former type would keep pointing
    // at removed nodes.
    this.nodes.clear();
    // All links are added before the first node, so that the nodes lie on top of the link ends.
    for (const [group, spot] of spots)
      for (const former of talentRows(this.type, group)[0].former)
        this.addLink(former, spots.get(former) ?? spot, spot);
    for (const [group, spot] of spots) this.addNode(group, spot);
  }

  onClickItem(cell: StageTab): void {
    const index = this.ui.m_list_tab.indexOfCell(cell);
    // A tap on the tab already shown would only rebuild the same tree.
    if (index < 0 || index === this.lastSelection) return;
    this.lastSelection = index;
    this.redraw();
  }

  onTabRender(index: number, item: StageTab): void {
    const type = VQMythicalAnimalsTalentTbl.typeArr[index];
    showStageTab(item, "Talent", type);
    // This covers the whole type, while the dots on the nodes are worked out group by group.
    const calls = VQMythicalAnimalsTalentRedData.redObj[type].includes(true);
    item.m_red.callFor(owesMilestones(type), calls);
  }

  onReset(): void {
    const obstacle = resetObstacle();
    if (obstacle) FloatEffect.upItems(obstacle);
    else
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsTalentReset, {
        showAni: enumWindowAniType.Scale,
      });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_tab.itemRenderer = (index, item) => this.onTabRender(index, item);
    ui.m_list_tab.onClickItem(this, this.onClickItem);
    ui.m_btn_reset.onClick(this, this.onReset);
    VQReddotManager.ins
      .findNode(VQReddotConst.mythicalAnimalsTalent)
      ?.registerCountChangedCallback(this.onRedChanged);
  }

  override onEnable(): void {
    this.redraw();
  }

  override onDestroy(): void {
    VQReddotManager.ins
      .findNode(VQReddotConst.mythicalAnimalsTalent)
      ?.unRegisterCountChangedCallback(this.onRedChanged);
  }

  /** It shines once the group at its start is full. */
  private addLink(former: number, from: Spot, to: Spot): void {
    // Asked about a single former group, the count of completed ones is 0 or 1.
    const isFull = DataCenter.getDogzTalentFormerOverCount({ former: [former] }, this.type) > 0;
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    const link = shape(isFull ? onDark.value : DARK_LINK, {
      width: Math.hypot(dx, dy),
      height: LINK_WIDTH,
      pivotY: 0.5,
    }).create();
    this.ui.m_box_tree.addChild(
      link.set({
        x: from.x,
        y: from.y - LINK_WIDTH / 2,
        rotation: (Math.atan2(dy, dx) * 180) / Math.PI,
      }),
    );
  }

  private addNode(group: number, { x, y }: Spot): void {
    const { type } = this;
    const rows = talentRows(type, group);
    const level = DataCenter.getDogzTalentLv(type, group);
    // Every row of a group belongs to the same talent, so the first one serves for the conditions,
    // the name and the icon.
    const isOpen = isTalentOpen(DC.dogzData, DataCenter.dogzStage, rows[0]);
    const node = this.ui.m_box_tree.addChild(TalentNode.create());
    node.set({
      x: x - NODE_RADIUS,
      y: y - NODE_RADIUS,
      title: rows[0].name,
      icon: signURL(rows[0].icon),
    });
    // An active talent is shown as such whether or not its conditions hold; open marks one that
    // can be activated but is not yet.
    node.m_state.selectedPage = level > TALENT_INACTIVE ? "active" : isOpen ? "open" : "locked";
    node.m_level.text = level > TALENT_INACTIVE ? `${level}/${rows.at(-1)?.level}` : "";
    this.nodes.set(group, node);
    // Type and group are captured here, so the click opens the talent this node was built for.
    node.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsTalentNodeInfo, {
        args: [type, group],
        showAni: enumWindowAniType.Scale,
      }),
    );
  }
}

function resetObstacle(): string | undefined {
  // With no talent active there is nothing to give back, and this is said before the weekly limit
  // is looked at.
  if (Object.keys(DC.dogzData.talent).length === 0) return "无需重置";
  // The price list also sets the limit: with 3 entries, counts 0 to 2 find one and a count of 3
  // finds none.
  return Settings.talent_reset?.[DataCenter.dogzTalentResetCount]
    ? undefined
    : "本周重置次数已用完";
}

/** By group. 0, 0 is the middle of the first row. */
function spotsOf(type: number): Map<number, Spot> {
  const spots = new Map<number, Spot>();
  for (const { row, layout } of VQMythicalAnimalsTalentLayoutTbl.getAllCfg().filter(
    (line) => line.type === type,
  ))
    layout.forEach((group, at) => {
      // An empty cell in the layout holds no group but still takes up its column.
      if (group)
        spots.set(group, { x: (at - (layout.length - 1) / 2) * STEP.x, y: (row - 1) * STEP.y });
    });
  return spots;
}
