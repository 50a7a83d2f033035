/*
 * Draws the talent tree of the chosen element as a list of stages and keeps it in step with the
 * record. refresh groups the rows by stage, and each stage cell works out its spots, lays the
 * links and then puts the nodes on them. A new talent record redraws the whole tree, while a
 * change of stock merely renews the red marks on nodes already drawn. A click on a node opens its
 * tips, which report back the node asked for, so that onTalents can tell when it has arrived.
 */
import { shape } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { FunctionOpenType, PopupType } from "../../../../message/enums";
import { TalentNode, type TalentStage, UI_VQRoleTalentView } from "../../../../res/ui/VQRoleTalent";
import { onDark } from "../../../../res/ui/VQCommon";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQRoleTalentTbl } from "../../../tbl";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { offerReset } from "../confirm";
import { ELEMENT_NAMES } from "../elements";
import { activeNodes, BRANCH, stageOf } from "../rules";
import { VQRoleTalentMgr } from "../VQRoleTalentMgr";
import { openElements } from "./openElements";
import { nodeURL } from "./nodeURL";

/**
 * Indexed by the place in the list, not by the stage's number, so there are names for nine stages.
 */
const STAGES = "一二三四五六七八九";
const NODE_SIDE = 144;
const FIRST_NODE = { x: 190, y: 190 };
/**
 * x is the way between neighbours on the main line, y the drop from a node to its branches.
 */
const STEP = { x: 310, y: 206 };
/** Between two branches of one node. */
const FORK = 240;
const LINK_WIDTH = 12;
const DARK_LINK = "#2C4A5E";
/** By the layout: without a fork, with one, and where its branches have their own. */
const HEIGHTS = [0, 580, 580, 786];

/**
 * The centre of a node. Links run from centre to centre, and drawNode takes off half of NODE_SIDE
 * to get the corner.
 */
interface Spot {
  x: number;
  y: number;
}

/** The tree of the chosen element, stage by stage. */
export class VQRoleTalentView extends FUIBase<UI_VQRoleTalentView> {
  static override ui = UI_VQRoleTalentView;

  /** Of the stages that have been in view. */
  private readonly nodes = new Map<VQRoleTalentTbl, TalentNode>();
  /** The nodes that were asked for, until they are in the record. */
  private askedNodes: number[] = [];

  protected override redraw(): void {
    this.refresh();
  }

  /** Of the chosen element. */
  private get rows(): VQRoleTalentTbl[] {
    const { roleType } = DC.selfVo.userRoleTalentData;
    return VQRoleTalentTbl.getAllCfg().filter(({ elementType }) => elementType === roleType);
  }

  refresh(): void {
    const { ui } = this;
    const { roleType } = DC.selfVo.userRoleTalentData;
    ui.m_c1.selectedIndex = Number(roleType > 0);
    ui.m_list.visible = ui.m_element.visible = roleType > 0;
    ui.m_element.title = `${ELEMENT_NAMES[roleType]}元素天赋`;
    const { rows } = this;
    const { canChoose } = VQRoleTalentMgr.ins;
    ui.m_words.text = canChoose ? "天赋醒了，选一种元素吧" : "天赋还睡着。先点醒三盏，再选一种元素";
    ui.m_btn_first.title = canChoose ? "选元素" : "去点醒";
    ui.m_btn_wake.visible = VQRoleTalentMgr.ins.asleep.length > 0;
    ui.m_btn_wake.m_red.improves = VQRoleTalentMgr.ins.canAwaken;
    // The cells are about to be filled anew and will register their nodes again; old entries would
    // point to nodes that are gone.
    this.nodes.clear();
    // The Set drops repeats and keeps the order of the table. showNext builds the same list, so
    // its index fits the list on screen.
    const stages = [...new Set(rows.map(stageOf))];
    ui.m_list.setData(stages, (stage, cell, index) => {
      cell.m_title.title = `第${STAGES[index]}重`;
      this.drawStage(
        cell,
        rows.filter((row) => stageOf(row) === stage),
      );
    });
  }

  override onAwake(): void {
    const { ui } = this;
    // The same test picks the button's title in refresh, so the words and the way they lead stay
    // together.
    ui.m_btn_first.onClick(this, () =>
      VQRoleTalentMgr.ins.canChoose ? openElements(true) : openAwakenings(),
    );
    ui.m_btn_wake.onClick(this, openAwakenings);
    ui.m_btn_add.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.RoleTalentPropView, { destroyOther: false }),
    );
    ui.m_btn_change.onClick(this, () => openElements(false));
    offerReset(this, ui.m_btn_reset);
    VQReddotManager.ins.bindReddot(ui.m_btn_first.m_red, VQReddotConst.roleTalent);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_ROLE_TALENT_DATA_UPDATE, this, this.onTalents)
      .on(EventName.VQ_ROLE_TALENT_UPDATE_NODEID, this, (node: number) =>
        this.askedNodes.push(node),
      )
      .on(EventName.STOCK_CHANGED, this, this.refreshMarks);
    // Comes before showNext, which scrolls within the stages that this puts into the list.
    this.refresh();
    this.showNext();
  }

  /** The tree opens at the stage with a node that he can light, else at the one that he has reached. */
  private showNext(): void {
    const { rows } = this;
    const active = activeNodes(DC.selfVo.userRoleTalentData);
    const isActive = ({ nodeId }: VQRoleTalentTbl) => active.includes(nodeId);
    // Goes by table order: the first unlit node that can be lit now, else the last lit one. With
    // neither, the list stays where it is.
    const next =
      rows.find((row) => !isActive(row) && VQRoleTalentMgr.ins.canActiveNode(row)) ??
      rows.findLast(isActive);
    const stages = [...new Set(rows.map(stageOf))];
    if (next) this.ui.m_list.scrollToView(stages.indexOf(stageOf(next)), false, true);
  }

  private onTalents(): void {
    const active = activeNodes(DC.selfVo.userRoleTalentData);
    // Taken before the list is trimmed. Having asked for 203 and 205, with 203 now active, arrived
    // is [203] and askedNodes becomes [205]. A node therefore counts as arrived once, and later
    // updates do not show the halo again.
    const arrived = this.askedNodes.filter((node) => active.includes(node));
    this.askedNodes = this.askedNodes.filter((node) => !active.includes(node));
    if (arrived.some((node) => zvCfg.PET_HALO_OPEN_CONDITION.includes(node))) showHaloOpening();
    this.refresh();
  }

  /** The nodes stay: one of them may be under the finger. */
  private refreshMarks(): void {
    this.ui.m_btn_wake.m_red.improves = VQRoleTalentMgr.ins.canAwaken;
    // A stage cell that is drawn again throws out its old nodes, so an entry may be disposed.
    for (const [row, node] of this.nodes) if (!node.isDisposed) this.mark(row, node);
  }

  private mark(row: VQRoleTalentTbl, node: TalentNode): void {
    const isActive = activeNodes(DC.selfVo.userRoleTalentData).includes(row.nodeId);
    node.m_red.improves = !isActive && VQRoleTalentMgr.ins.canActiveNode(row);
  }

  private drawStage(cell: TalentStage, rows: VQRoleTalentTbl[]): void {
    const height = HEIGHTS[VQRoleTalentMgr.ins.getLayout(rows)];
    const spots = spotsOf(rows);
    const active = activeNodes(DC.selfVo.userRoleTalentData);
    cell.height = height;
    // A cell can be drawn more than once, so what it held goes first.
    cell.m_box.removeChildren(true);
    for (const row of rows) {
      // spots covers this stage alone. A node whose master stands in another stage, or that has
      // none, finds no start and gets no link.
      const [from, to] = [spots.get(row.master_node), spots.get(row.nodeId)];
      if (from && to) cell.m_box.addChild(linkOf(from, to, active.includes(row.nodeId)));
    }
    // A second pass, so that the nodes lie above all links and cover their ends.
    for (const row of rows) this.drawNode(cell, row, spots.get(row.nodeId)!, active);
  }

  private drawNode(cell: TalentStage, row: VQRoleTalentTbl, spot: Spot, active: number[]): void {
    const { ins } = VQRoleTalentMgr;
    const isActive = active.includes(row.nodeId);
    const isOpen = ins.checkPreTalent(row) && ins.checkExtraTalent(row)[0];
    const node = cell.m_box.addChild(TalentNode.create());
    node.set({
      x: spot.x - NODE_SIDE / 2,
      y: spot.y - NODE_SIDE / 2,
      title: row.icon,
      icon: nodeURL(row, isActive),
    });
    // Active wins over open: a lit node stays "active" whatever the checks say. "open" speaks of
    // the conditions, while the red mark asks canActiveNode.
    node.m_state.selectedPage = isActive ? "active" : isOpen ? "open" : "locked";
    this.nodes.set(row, node);
    this.mark(row, node);
    // The row travels as args and is what RoleTalentTips gets in onEnable.
    node.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.RoleTalentTips, {
        args: row,
        destroyOther: false,
      }),
    );
  }
}

const openAwakenings = (): void =>
  void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleTalentFirstView, {
    destroyOther: false,
  });

/** The main line runs from left to right; what branches off hangs below it. */
function spotsOf(rows: readonly VQRoleTalentTbl[]): Map<number, Spot> {
  const spots = new Map<number, Spot>();
  const line = rows.filter(({ nodeType }) => nodeType !== BRANCH);
  // The main line is placed first, because branches take their spot from their master. Its third
  // node stands at x = 190 + 2 * 310 = 810.
  line.forEach(({ nodeId }, at) =>
    spots.set(nodeId, { x: FIRST_NODE.x + at * STEP.x, y: FIRST_NODE.y }),
  );
  for (const { nodeId, master_node, nodeType } of rows) {
    const master = spots.get(master_node);
    // A branch can hang from another branch if that one comes earlier in rows. One whose master
    // has no spot yet gets none, and drawNode counts on a spot for every row.
    if (nodeType !== BRANCH || !master) continue;
    const siblings = rows.filter(
      (row) => row.nodeType === BRANCH && row.master_node === master_node,
    );
    // Centres the siblings under their master. Two get -0.5 and 0.5, so 120 to the left and 120 to
    // the right; a single one gets 0 and hangs straight below; three get -240, 0 and 240.
    const at = siblings.findIndex((row) => row.nodeId === nodeId) - (siblings.length - 1) / 2;
    spots.set(nodeId, { x: master.x + at * FORK, y: master.y + STEP.y });
  }
  return spots;
}

/**
 * A link is a flat bar as long as the distance, turned about the middle of its left edge. From
 * (190, 190) to a branch at (310, 396) it is about 238 long and turned by about 60 degrees.
 */
function linkOf(from: Spot, to: Spot, isLit: boolean) {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const link = shape(isLit ? onDark.value : DARK_LINK, {
    width: Math.hypot(dx, dy),
    height: LINK_WIDTH,
    pivotY: 0.5,
  }).create();
  const rotation = (Math.atan2(dy, dx) * 180) / Math.PI;
  // Raised by half its width, so that the pivot and not the top edge lies on the centre of the
  // first node.
  return link.set({ x: from.x, y: from.y - LINK_WIDTH / 2, rotation });
}

/** No condition of the functions speaks of talents, so the halo is shown by hand. */
function showHaloOpening(): void {
  // The record must be filled before START_POPUP passes it on.
  const record = FGUITipsManager.ins.getData(EventName.VQ_FUNCTION_OPEN_VIEW);
  record.id = FunctionOpenType.PetHole;
  record.callBack = null;
  E.ins.event(EventName.START_POPUP, [PopupType.VQFunctionOpen, record]);
}
