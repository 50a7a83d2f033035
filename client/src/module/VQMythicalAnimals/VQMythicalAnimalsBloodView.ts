/*
 * Shows one branch of a bloodline as a ring of node medals, with its total gains, its price and
 * the reason it cannot be fed. A tab picks the type and the arrows pick the branch; both end in
 * the subIndex setter, which clamps and redraws. Feeding only sends a request, so the new
 * experience is seen when redraw next runs on updated DataCenter state. The red marks have their
 * own path: a callback on the red-dot node refreshes them without touching the ring.
 */
import { clamp, clock } from "../../../../engine";
import { signURL } from "../../../res/ui/VQCommon";
import {
  BloodNode,
  type StageTab,
  type UI_VQMythicalAnimalsBloodView,
} from "../../../res/ui/VQMythicalAnimals";
import { DataCenter, DC } from "../../manager/DataCenter";
import {
  bloodEntry,
  bloodLevel,
  branchRows,
  isNodeFull,
} from "../../manager/DataCenter/rules/beast";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  type AttrPair,
  VQMythicalAnimalsBloodNodeTbl,
  VQMythicalAnimalsBloodTbl,
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTbl,
  VQPropTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { sumProps } from "../VQProp/attributes";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showBeast } from "./beastLook";
import { VQMythicalAnimalsBloodRedData } from "./redData";
import { showStageTab } from "./stageTabs";
import { VQMythicalAnimalsUtils } from "./VQMythicalAnimalsUtils";

/**
 * Taps closer together than this are dropped, for the single and the tenfold button alike, since
 * both go through use().
 */
const TAP_GUARD_MS = 500;
const MANY = 10;
/** The ring of the disc, and the middle of a node's medal. */
const RING = 320;
const MEDAL = { x: 100, y: 62 };

/** Feeds one branch of a bloodline; the server says which of its nodes gains. */
export class VQMythicalAnimalsBloodView extends FUIBase<UI_VQMythicalAnimalsBloodView> {
  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  /**
   * Rows, settings and red-dot keys are all looked up by this type, so it must be set before the
   * branch index is.
   */
  type = VQMythicalAnimalsBloodTbl.typeArr[0];

  /**
   * Counts from 0, while the tables, the request and the red-dot keys count branches from 1; hence
   * the + 1 wherever it leaves this class.
   */
  private _subIndex = 0;
  private hasBegun = false;
  private lastUseAt = -Infinity;
  private readonly nodes: BloodNode[] = [];
  /** The experience last shown, by row: a node that gains lights up. */
  private readonly shownExp = new Map<number, number>();
  /**
   * Kept as a field so that onDestroy hands back the very function that onAwake registered.
   */
  private readonly onRedChanged = () => this.refreshRed();

  get subIndex(): number {
    return this._subIndex;
  }
  set subIndex(index: number) {
    // The bounds come from the current type, so with 4 branches an index of 4 becomes 3 and -1
    // becomes 0. The arrows rely on this too, because ++ and -- pass through here.
    this._subIndex = clamp(index, 0, this.branchCount - 1);
    this.redraw();
  }

  private get branchCount(): number {
    return VQMythicalAnimalsBloodTbl.maxByType[this.type] ?? 1;
  }

  private get rows(): VQMythicalAnimalsBloodTbl[] {
    return branchRows(this.type, this._subIndex + 1) ?? [];
  }

  protected override redraw(): void {
    const { ui, rows, _subIndex: at } = this;
    const gains = sumProps(rows.map(gainsOf));
    const obstacle = this.obstacle();
    ui.m_name.title = `${rows[0].subtype_name} ${at + 1}/${this.branchCount}`;
    ui.m_btn_left.visible = at > 0;
    ui.m_btn_right.visible = at < this.branchCount - 1;
    ui.m_sum.text = VQPropTbl.getDesc(gains, "   ");
    ui.m_hint.text = obstacle ?? "每注满一道纹路，都会得到悟性叶";
    ui.m_cost.visible = !DataCenter.isDogzBloodMax(rows);
    ui.m_cost.show(Settings.blood_level);
    ui.m_btn_up.grayed = ui.m_btn_onceUp.grayed = obstacle !== undefined;
    // Medals are created once and reused. A branch with fewer rows hides the surplus ones, and a
    // longer one adds what is lacking.
    while (this.nodes.length < rows.length)
      this.nodes.push(ui.m_box_nodes.addChild(BloodNode.create()));
    this.nodes.forEach((node, index) => {
      node.visible = index < rows.length;
      // Spreads the nodes evenly over the circle: with 4 rows the angles are 0, 90, 180 and 270
      // degrees, given in radians.
      if (node.visible) this.showNode(node, rows[index], (2 * Math.PI * index) / rows.length);
    });
    void showBeast(ui.m_spine, VQMythicalAnimalsTbl.getCfg(this.type)?.skin ?? 0);
    this.refreshRed();
  }

  onTabRender(index: number, item: StageTab): void {
    const type = VQMythicalAnimalsBloodTbl.typeArr[index];
    showStageTab(item, "Blood", type);
    // Keys have the form type_branch. The underscore in the prefix keeps type 1 from also matching
    // the keys of type 10.
    item.m_red.improves = Object.entries(VQMythicalAnimalsBloodRedData.redObj).some(
      ([key, flags]) => key.startsWith(`${type}_`) && flags.includes(true),
    );
    item.grayed = !DataCenter.isDogzBloodUnlock(type);
  }

  onUp(): void {
    this.use(1);
  }

  onOnceUp(): void {
    this.use(MANY);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_tab.itemRenderer = (index, item) => this.onTabRender(index, item);
    ui.m_list_tab.onClickItem(this, (_, index) =>
      this.choose(VQMythicalAnimalsBloodTbl.typeArr[index]),
    );
    ui.m_btn_left.onClick(this, () => this.subIndex--);
    ui.m_btn_right.onClick(this, () => this.subIndex++);
    ui.m_btn_up.onClick(this, this.onUp);
    ui.m_btn_onceUp.onClick(this, this.onOnceUp);
    VQReddotManager.ins
      .findNode(VQReddotConst.mythicalAnimalsBlood)
      ?.registerCountChangedCallback(this.onRedChanged);
  }

  /** Back from the talents he goes on where he was, while there is something left to fill. */
  override onEnable(): void {
    const { typeArr } = VQMythicalAnimalsBloodTbl;
    // The choice is made afresh on the first opening, or when the branch last shown is full: it
    // goes to the last unlocked type in table order, or to the first type if none is unlocked.
    if (this.hasBegun && !DataCenter.isDogzBloodMax(this.rows)) this.redraw();
    else this.choose(typeArr.findLast((type) => DataCenter.isDogzBloodUnlock(type)) ?? typeArr[0]);
    this.hasBegun = true;
    this.ui.m_list_tab.selectedIndex = typeArr.indexOf(this.type);
  }

  override onDestroy(): void {
    VQReddotManager.ins
      .findNode(VQReddotConst.mythicalAnimalsBlood)
      ?.unRegisterCountChangedCallback(this.onRedChanged);
  }

  /** Shows its first branch that is not full. */
  private choose(type: number): void {
    let full = 0;
    // Stops at the first branch that is not full, counted from 0. If all are full the count runs
    // past the last one and the setter brings it back, so isDogzBloodMax has to answer false for a
    // branch without rows or the loop would not end.
    while (DataCenter.isDogzBloodMax(branchRows(type, full + 1))) full++;
    // The type goes first, because the setter below clamps by its branch count and redraws with
    // its rows.
    this.type = type;
    this.subIndex = full;
  }

  private refreshRed(): void {
    const { m_list_tab, m_btn_up } = this.ui;
    // Assigning the count makes the list render its tabs again, which is how their marks follow a
    // change.
    m_list_tab.numItems = VQMythicalAnimalsBloodTbl.typeArr.length;
    m_btn_up.m_red.improves =
      VQMythicalAnimalsBloodRedData.redObj[`${this.type}_${this._subIndex + 1}`].includes(true);
  }

  /** Why this branch cannot be fed. */
  private obstacle(): string | undefined {
    const { type } = this;
    if (DataCenter.isDogzBloodUnlock(type))
      return DataCenter.isDogzBloodMax(this.rows) ? "这条血脉已经注满" : undefined;
    // The settings list one entry per type starting from type 1, so type 3 reads index 2.
    const stage = Settings.blood_mythical?.[type - 1] ?? 0;
    const [formerType, formerBranch] = Settings.blood_unlock?.[type - 1] ?? [0, 0];
    const former = branchRows(formerType, formerBranch)?.[0];
    // The stage is named before the former branch, so the player sees the branch to fill only once
    // the stage is reached. Without a row for the former branch there is no name to show, and the
    // stage text is used.
    return DataCenter.dogzStage < stage || !former
      ? `神兽${stage}阶解锁`
      : `注满${former.subtype_name}后解锁`;
  }

  private showNode(node: BloodNode, row: VQMythicalAnimalsBloodTbl, turn: number): void {
    const exp = bloodEntry(DC.dogzData, row)?.[0] ?? 0;
    const perLevel = VQMythicalAnimalsBloodNodeTbl.getMaxExp(row.type, row.node);
    const isFull = isNodeFull(DC.dogzData, row);
    // Angle 0 is at the top and the ring runs clockwise, as y grows downwards. Subtracting the
    // medal's middle centres it on the ring: angle 0 gives (-100, -382), a quarter turn gives
    // (220, -62).
    node.setXY(RING * Math.sin(turn) - MEDAL.x, -RING * Math.cos(turn) - MEDAL.y);
    node.m_state.selectedPage = isFull ? "full" : "growing";
    node.m_icon.icon = signURL(VQPropTbl.getName(row.attribute[0][0]));
    node.m_title.text = VQPropTbl.getDesc(gainsOf(row));
    node.m_level.title = `${bloodLevel(DC.dogzData, row)}/${VQMythicalAnimalsBloodNodeTbl.getMaxLv(row.type, row.node)}`;
    // The bar shows progress within the current level: 250 experience at 100 a level shows 50. A
    // full node would leave a remainder of 0 and look empty, so it gets the whole bar.
    node.m_bar.set({ max: perLevel, value: isFull ? perLevel : exp % perLevel });
    // A row not shown before is compared with its own value, so opening a branch plays nothing;
    // only a later rise does.
    if (exp > (this.shownExp.get(row.id) ?? exp)) node.m_t0.play();
    this.shownExp.set(row.id, exp);
  }

  private use(times: number): void {
    // The -Infinity start lets the first tap through. A refused tap restarts the wait as well,
    // which also spaces out the floating texts.
    if (clock.now - this.lastUseAt < TAP_GUARD_MS) return;
    this.lastUseAt = clock.now;
    const canPay = VQMythicalAnimalsUtils.canPay(Settings.blood_level?.slice(0, 1), times);
    // An obstacle is named before a lack of items, since gathering items would not help while the
    // branch is locked or full.
    const refusal = this.obstacle() ?? (canPay ? undefined : "道具不足");
    if (refusal) FloatEffect.upItems(refusal);
    else DataCenter.reqMythicalAnimalsBlood(this.type, this._subIndex + 1, times);
  }
}

function gainsOf(row: VQMythicalAnimalsBloodTbl): AttrPair[] {
  // Table values are per level, so a value of 30 at level 4 counts as 120 and a node at level 0
  // adds 0.
  return row.attribute.map(([key, value]) => [key, value * bloodLevel(DC.dogzData, row)]);
}
