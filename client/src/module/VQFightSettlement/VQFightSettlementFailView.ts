import { TreeNode, type UIObject } from "../../../../engine";
import {
  CustomIndexEm,
  CustomKey,
  FunctionOpenType,
  PowerPreviewKind,
  UpgradeConditionType,
} from "../../../message/enums";
import { CombatChgPreviewC2GS, CombatChgPreviewGS2C } from "../../../message/game/GCommonMsg";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { enter, motions } from "../../../res/ui/VQCommon";
import { UI_VQFightSettlementFailView } from "../../../res/ui/VQFightSettlementFail";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTaskTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FightSettlementType } from "../../VQDefines";
import type { FightSettlementData } from "../combat/FightSettlementData";
import { JumpView } from "../jump/JumpView";
import {
  mayGainTitle,
  showAdvice,
  showTitleLevel,
  TITLE_LEVEL_JUMP,
} from "../VQBeStrong/adviceCells";
import { VQBeStrongConfig } from "../VQBeStrong/VQBeStrongConfig";
import { type IBeStrongTreeNode, VQBeStrongDataMgr } from "../VQBeStrong/VQBeStrongDataMgr";
import { AdviceState } from "../VQBeStrong/VQBeStrongItemBaseData";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { VQFirstRechargeCtrl } from "../VQFirstRecharge/VQFirstRechargeCtrl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuideOption } from "../VQNoviceGuide/view/VQGuideOption";
import { isWaiting, mayRise } from "../VQPlayerLevel/levelUpTasks";
import { TaskMainCtrl } from "../VQTask/TaskMainCtrl";
import { SettlementViewBase } from "./SettlementViewBase";

/** A title with fewer tasks does not fill the bar. */
const TITLE_TASKS = 3;
const FIRST_RECHARGE_JUMP = 1235;

/** After a lost fight: the way to the next title, and advice by system, each a tap away. */
export class VQFightSettlementFailView extends SettlementViewBase<UI_VQFightSettlementFailView> {
  static override ui = UI_VQFightSettlementFailView;

  /** The folders, one for each system. */
  treeNodeArr: TreeNode[] = [];
  /** The player's power at the next title level. */
  nextPower = 0;

  private isGuiding = false;

  onRequestPower({ combatChgType, combatChg }: CombatChgPreviewGS2C): void {
    if (combatChgType !== PowerPreviewKind.NextTitleLevel) return;
    this.nextPower = combatChg;
    const gain = StringUtils.convertNum(combatChg - DC.selfVo.combatPower);
    this.ui.m_tip.text = `提升头衔可提升 ${gain}战力`;
  }

  refreshClv(): void {
    const { ui } = this;
    const { taskArr } = VQBeStrongDataMgr.ins.getClvData();
    const value = taskArr.map(shareDone).reduce((sum, share) => sum + share, 0);
    showTitleLevel(ui);
    ui.m_bar.set({ max: Math.max(TITLE_TASKS, taskArr.length), value });
    ui.m_com_qipao.visible = value >= TITLE_TASKS && mayGainTitle() && mayRise();
    for (const part of [ui.m_bar, ui.m_tip]) part.visible = mayGainTitle();
    const isOfExploration = this._fightType === FightSettlementType.mainLevel;
    ui.m_btn_goto.visible = mayGainTitle() && !(isOfExploration && asksOnlyToWin(taskArr));
  }

  creatNode(element: IBeStrongTreeNode, root: TreeNode): TreeNode {
    const node = root.addChild(new TreeNode<unknown>(element, element.nodeType === 1));
    if (node.isFolder) this.treeNodeArr.push(node);
    return node;
  }

  /** The tree has flipped the folder already. At most one is open. */
  onItemClick(item: UIObject): void {
    const clicked = this.ui.m_tree.nodeOf(item);
    if (!clicked?.isFolder) return;
    // What the finger lies on may go with its folder.
    if (this.isGuiding) this.endFirstLoseGuide();
    for (const folder of this.treeNodeArr) if (folder !== clicked) folder.expanded = false;
    this.ui.m_tree.scrollToNode(clicked, true, true);
  }

  onGoto(): void {
    this.leaveFor(TITLE_LEVEL_JUMP);
  }

  onClosePanel1(isopen = false): void {
    this.endFirstLoseGuide();
    if (!isopen) this.close();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_tree.nodeRenderer = (node, cell) => this.renderNode(node, cell);
    ui.m_tree.onClickItem(this, this.onItemClick);
    ui.m_mask.onClick(this, this.onClosePanel);
    ui.m_btn_goto.onClick(this, this.onGoto);
    ui.m_com_qipao.setClick(() => this.onGoto());
    ui.m_btnFirstRecharge.onClick(this, () => this.leaveFor(FIRST_RECHARGE_JUMP));
    E.ins.on(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, this, this.onClosePanel1);
    GSMIns.onRecord(CombatChgPreviewGS2C, this, this.onRequestPower);
  }

  override onEnable(data?: FightSettlementData): void {
    GSMIns.sendServer(
      CombatChgPreviewC2GS.with({ combatChgType: PowerPreviewKind.NextTitleLevel }),
    );
    if (data) this.take(data);
    this.ui.m_btnFirstRecharge.visible =
      VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FirstRecharge) &&
      !VQFirstRechargeCtrl.allPurchased();
    this.refreshClv();
    this.buildTree();
    this.checkFirstLoseGuide();
  }

  override onClosePanel(): void {
    this.close();
    E.ins.event(EventName.VQ_CLICK_CLOSE_VIEW);
  }

  override onDestroy(): void {
    if (this.isGuiding) this.endFirstLoseGuide();
    super.onDestroy();
  }

  private buildTree(): void {
    const { m_tree } = this.ui;
    m_tree.rootNode.removeChildren();
    this.treeNodeArr = [];
    for (const system of VQBeStrongDataMgr.ins.getData(VQBeStrongConfig.fail)) {
      const folder = this.creatNode(system, m_tree.rootNode);
      for (const advice of system.children) this.creatNode(advice, folder);
      folder.expanded = this.treeNodeArr.length === 1;
    }
    enter(m_tree.cells, motions.row);
  }

  private renderNode(node: TreeNode, cell: (typeof this.ui.m_tree.cells)[number]): void {
    const info = node.data as IBeStrongTreeNode;
    if (info.nodeType === 2 && "m_btn_go" in cell) {
      showAdvice(cell, info, (jumpId) => this.leaveFor(jumpId));
    } else if (info.nodeType === 1 && "m_hot" in cell) {
      const { name, icon } = VQBeStrongConfig.getSysTypeData(info.sysType);
      cell.set({ title: name, icon });
      cell.m_hot.visible = info.children.some((one) => one.getState() === AdviceState.Recommended);
    }
  }

  /** At the first defeat a finger shows the best advice. It takes no tap away. */
  private checkFirstLoseGuide(): void {
    const { VQGuideView } = UINameConst;
    const best = this.ui.m_tree.cells.find((cell) => "m_btn_go" in cell);
    if (hasSeenGuide() || !best || FGUIManager.ins.getActivePanel(VQGuideView.uiName)) return;
    this.isGuiding = true;
    FGUIManager.ins.createOrOpenPanel2(VQGuideView, {
      completeCallback: (view) =>
        view.guide(VQGuideOption.with({ target: best.m_btn_go, canThrough: true })),
    });
  }

  private endFirstLoseGuide(): void {
    if (hasSeenGuide()) return;
    DC.setCustomData(CustomIndexEm.VQFirstLoseGuide, CustomKey.VQFirstLoseGuide, 1);
    FGUIManager.ins.closePanel(UINameConst.VQGuideView.uiName);
  }

  /** The auto challenge does not call him back from there. */
  private leaveFor(jumpId: number): void {
    this.close();
    VQFightMgr.startAuto = false;
    JumpView.jump(jumpId);
  }
}

/** The next title waits for an event of the exploration alone: that would send him back into the lost fight. */
function asksOnlyToWin(tasks: readonly NewTaskData[]): boolean {
  const open = tasks.filter(isWaiting);
  const isEvent = ({ curId }: NewTaskData) =>
    VQTaskTbl.getCfg(curId)?.sub_type === UpgradeConditionType.ExploreEvent;
  return open.length > 0 && open.every(isEvent);
}

function shareDone(task: NewTaskData): number {
  const [have, need] = TaskMainCtrl.getMax(task);
  return isWaiting(task) && need > 0 ? have / need : 1;
}

const hasSeenGuide = (): boolean =>
  Boolean(DC.getCustomData(CustomIndexEm.VQFirstLoseGuide, CustomKey.VQFirstLoseGuide));
