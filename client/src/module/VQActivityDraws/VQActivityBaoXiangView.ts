/*
 * Shows a layer of chests on two shelves and opens one of them, or all that are left, with a draw.
 * refreshView compares allCount with the layer last dealt: if equal it repaints the chests,
 * otherwise it deals a new layer. clickOpera sends the draw, play runs the light and opens the
 * chests, and endPlay marks the page as covered if there is a reward. While it is covered nothing
 * is repainted; playLayerAni lifts this when the reward window closes, and the redraw then deals
 * the next layer if one has come.
 */
import type { Skeleton } from "../../../../engine";
import { enumInvZ7Z8Str } from "../../../message/enums";
import {
  type ChestCell,
  SHELVES,
  UI_VQActivityBaoXiangView,
} from "../../../res/ui/VQActivityDraws";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQActivityboxTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import type { PageEntry } from "../VQActivity/entries";
import { remainTime } from "../VQActivity/page/remainTime";
import { DrawStagePage, LIGHT, type Lot } from "./DrawStagePage";
import { showMilestones } from "./milestones";
import { nextChests } from "./rules/boards";
import { layerOf, layerRewardsOf } from "./rules";

const SKIP_KEY = "VQActivityBaoXiangView";
/**
 * The cells are the children named "box0" to "box7".
 */
const CHESTS = 8;
const CHEST_SCALE = 2;
/** Of a shelf with up to three chests, and of a full one: from chest to chest, and their size. */
const [ROOMY, FULL] = [
  { gap: 280, scale: 1 },
  { gap: 222, scale: 0.86 },
];
const [SELECT_GAP_MS, SHOW_GAP_MS] = [200, 30];
const OPEN_MS = 700;
const [CLOSED, OPEN] = ["idle1_a", "idle4_a"];
/** The chest of a prize of this quality is grander. */
const GREAT = 5;

/** A cellar of chests, layer below layer. */
export class VQActivityBaoXiangView extends DrawStagePage<UI_VQActivityBaoXiangView> {
  static override ui = UI_VQActivityBaoXiangView;

  protected override remainText = remainTime.short;
  protected override readonly shownTag = enumInvZ7Z8Str.activityBox;

  /** The layers that were behind when the chests were last dealt. */
  private layer = -1;
  /**
   * The layer on show has been dealt and may be drawn from. It is false while the change of layers
   * plays.
   */
  private isFirst = false;
  /** The reward covers the page: the next layer waits for it. */
  private isCovered = false;
  /** How many chests the last request asked for. */
  private drawn = 1;
  /**
   * By the chest's place in the layer. The url is noted before the skeleton has loaded, so an
   * entry without a skeleton is still loading.
   */
  private readonly spines = new Map<number, { url: string; skeleton?: Skeleton }>();

  private get activity2(): PageEntry | undefined {
    return this.entriesOf().at(0);
  }

  private get boxTbl(): VQActivityboxTbl | undefined {
    // numArr starts with the id of the layer's row; the places of the open chests, counted from 0,
    // follow it.
    return VQActivityboxTbl.getCfg(this._activityData.numArr[0]);
  }

  protected override get lots(): Lot[] {
    const { boxTbl: row } = this;
    if (!row) return [];
    const opened = this._activityData.numArr.slice(1);
    return nextChests(row, opened).map(({ chest, weight }) => ({
      prize: row.reward[chest],
      weight,
    }));
  }

  private get boxes(): ChestCell[] {
    return Array.from({ length: CHESTS }, (_, at) => this.ui.getChild(`box${at}`) as ChestCell);
  }

  /** Those of this layer. */
  private get dealt(): ChestCell[] {
    // refreshBox shows the first cells, one for each reward, so a place in this list is also the
    // chest's place in reward and in numArr.
    return this.boxes.filter(({ visible }) => visible);
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    this.keepTick(ui.m_skip, SKIP_KEY);
    ui.m_skip.onChanged(this, () => this.storeTick(ui.m_skip, SKIP_KEY));
    ui.m_btn_record.onClick(this, this.clickRecode);
  }

  override onDisable(): void {
    super.onDisable();
    this.isCovered = false;
    // With -1 the next opening deals the layer at once, without the change from another layer.
    this.layer = -1;
  }

  override isOwnTag(tag: string): boolean {
    return tag === enumInvZ7Z8Str.activityBox;
  }

  protected refreshView(): void {
    if (this.isCovered) return;
    const { allCount } = this._activityData;
    if (this.layer === allCount) return this.refreshBox();
    // Layer 0 is a real layer; only -1 means that none was dealt yet.
    const isNext = this.layer >= 0;
    this.layer = allCount;
    // Shuts out draws until openAni has dealt the new chests.
    this.isFirst = false;
    if (isNext) this.ui.m_change.play(() => this.openAni());
    else this.openAni();
  }

  protected clickOpera(count: number): void {
    const { activity2 } = this;
    if (!activity2 || this.isPlaying || this.isCovered || !this.isFirst) return;
    // Every chest must have its skeleton, or it would open without its animation.
    if (this.dealt.some((_, at) => !this.spines.get(at)?.skeleton))
      return FloatEffect.upItems("资源加载中");
    const [key, amount] = activity2.row.cost![0];
    // Noted before the request, because play reads it to tell one draw from many.
    this.drawn = count;
    // The price grows with the count: at 10 a chest, three chests cost 30.
    this.draw(activity2, count, [[key, amount * count]]);
  }

  /** The light runs over the closed chests, and rests on the one that opens last. */
  protected play(text: string): void {
    // The second field is the place of the chest that opens last, counted from 0.
    const end = Number(text.split(",")[1]);
    const isRest = this.drawn > 1;
    if (this.ui.m_skip.selected) return this.showInv();
    const { dealt } = this;
    // The last chest is left out here, since the light reaches it at the end.
    const closed = dealt.flatMap((box, at) =>
      at !== end && box.m_c1.selectedIndex === 0 ? [{ box, at }] : [],
    );
    // Lights one chest per step, 200 ms apart. With three others closed they light at 0, 200 and
    // 400 ms, and the last chest follows at 600 ms. When all the rest are drawn, each opens as it
    // is lit; for a single draw the light just passes.
    const select = (step: number): void => {
      const next = closed.at(step);
      if (!next || step >= closed.length) {
        this.playSound(LIGHT.stop);
        return void dealt[end].m_select.play(() => this.isPlaying && this.playOpenBox(end, true));
      }
      next.box.m_select.play();
      this.playSound(LIGHT.step);
      if (isRest) this.playOpenBox(next.at);
      this.after(SELECT_GAP_MS, () => select(step + 1));
    };
    select(0);
  }

  protected override endPlay(): void {
    this.isCovered = this.hasAward;
    // The listener and the flag are in place before the play ends, so a redraw that follows from
    // it finds the page covered.
    if (this.isCovered) E.ins.on(EventName.SETTLEMENT_VIEW_CLOSED2, this, this.playLayerAni);
    super.endPlay();
  }

  private playOpenBox(at: number, isEnd = false): void {
    const box = this.dealt[at];
    // Marks the chest open at once, without waiting for the data to list it.
    box.m_c1.selectedIndex = 1;
    box.m_open.play();
    this.spines.get(at)?.skeleton?.play(OPEN, false);
    // Only the last chest ends the play, after its lid has had time to open.
    if (isEnd) this.after(OPEN_MS, () => this.showInv());
  }

  private showInv(): void {
    this.endPlay();
  }

  private playLayerAni(tag: string): void {
    // Other windows may send this event too; the listener stays until the tag names this activity.
    if (!tag.includes(enumInvZ7Z8Str.activityBox)) return;
    E.ins.off(EventName.SETTLEMENT_VIEW_CLOSED2, this, this.playLayerAni);
    this.isCovered = false;
    this.redraw();
  }

  private openAni(): void {
    this.isFirst = true;
    this.refreshBox();
    // dealt must be read after refreshBox, which decides the visible cells. The third chest
    // appears after 0.06 seconds.
    for (const [at, box] of this.dealt.entries())
      box.m_show.play(null, 1, (at * SHOW_GAP_MS) / 1000);
  }

  private refreshBox(): void {
    const { ui, boxTbl, activity2 } = this;
    if (!boxTbl || !activity2) return;
    const { allCount, numArr } = this._activityData;
    const opened = numArr.slice(1);
    const { reward } = boxTbl;
    // An odd chest goes to the upper shelf: five rewards lie three above and two below.
    const upper = Math.ceil(reward.length / 2);
    for (const [at, box] of this.boxes.entries()) {
      box.visible = at < reward.length;
      if (!box.visible) continue;
      const isUpper = at < upper;
      const [place, count] = isUpper ? [at, upper] : [at - upper, reward.length - upper];
      const { gap, scale } = count > 3 ? FULL : ROOMY;
      box.m_spine.scale = scale;
      // Centres the row on x = 0 and stands the chests on the shelf. Three chests with a gap of
      // 280 have their middles at -280, 0 and 280; four with a gap of 222 at -333, -111, 111 and
      // 333.
      box.setXY(
        (place - (count - 1) / 2) * gap - box.width / 2,
        SHELVES[isUpper ? 0 : 1] - box.height,
      );
      const isOpen = opened.includes(at);
      box.m_c1.selectedIndex = Number(isOpen);
      box.m_item.setData(...reward[at]);
      this.showChest(at, box, reward[at], isOpen);
    }
    ui.m_layer.text = `第${allCount + 1}层`;
    this.refreshMilestones();
    this.refreshCost(activity2, reward.length - opened.length);
  }

  private showChest(at: number, box: ChestCell, [key]: ItemPair, isOpen: boolean): void {
    const isGreat = key !== "GOLD" && ItemMgr.getQuality(key) >= GREAT;
    // Plain chests change their look with the layer, in turns of three: layers 0, 1 and 2 take
    // box1, box2 and box3, and layer 3 takes box1 again. A great prize takes box4 in each layer.
    const url = `dynamic/skin/chest/box${isGreat ? 4 : 1 + (this.layer % 3)}`;
    const animation = isOpen ? OPEN : CLOSED;
    const held = this.spines.get(at);
    // The same skin is kept and just plays the animation that fits; an open chest does not loop.
    if (held?.url === url) return void held.skeleton?.play(animation, !isOpen);
    const spine: { url: string; skeleton?: Skeleton } = { url };
    // Entered before loading starts, so a refresh in the meantime does not load the same skin
    // twice.
    this.spines.set(at, spine);
    void showSK(url, box.m_spine, {
      scale: CHEST_SCALE,
      aniName: animation,
      loop: !isOpen,
    }).then((skeleton) => {
      // Written to the object of this very load. If another skin has taken the place since, a late
      // answer cannot replace its entry.
      spine.skeleton = skeleton;
    });
  }

  /**
   * Both buttons get the price of one chest; showButton multiplies it. With none left, the second
   * is grayed.
   */
  private refreshCost({ row }: PageEntry, left: number): void {
    const price = row.cost?.[0];
    for (const [button, count] of [
      [this.ui.m_one, 1],
      [this.ui.m_rest, left],
    ] as const)
      this.showButton(button, `抽奖${count}次`, price, count, () => this.clickOpera(count));
  }

  /** The rewards of the layers: to come, within reach, claimed. */
  protected override refreshMilestones(): void {
    // Claimed rewards are listed by their code as text, while layerOf turns a code into the layer
    // to compare. With this.layer at 3, a reward for layer 3 is reached and one for layer 4 is
    // near.
    const { strArr } = this._activityData;
    const box = this.activity2?.row.value ?? 0;
    showMilestones(
      this.ui.m_list,
      layerRewardsOf(box).map(({ layer, reward }) => ({
        title: `第${layerOf(layer)}层`,
        reward,
        isReached: layerOf(layer) <= this.layer,
        isNear: layerOf(layer) === this.layer + 1,
        isClaimed: strArr.includes(String(layer)),
        claim: () => this.clickListLayer(layer),
      })),
    );
  }

  private clickListLayer(layer: number): void {
    this.claimMilestone(layer);
  }

  private clickRecode(): void {
    this.openWindow(UINameConst.VQActivityDrawLogView, {
      args: this._node,
      showAni: enumWindowAniType.Scale,
    });
  }
}
