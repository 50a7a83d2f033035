/*
 * Shows an activity in one of four forms, chosen by its trigger and `checkrank`: ranking, hub,
 * draw or plain entries. `show` picks a node among those of the tab, and `select` switches
 * `m_kind` and fills the matching part. `shown` carries the choice from one redraw to the next, so
 * an update does not throw the player back to another activity. Draws go through the inherited
 * `draw`, whose answer passes `play` and ends at once.
 */
import { UI_VQActivityStandardPage } from "../../../../res/ui/VQActivity";
import { ActivityDataKind, enumStatus } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { ItemPair } from "../../../tbl";
import type { PageEntry } from "../page/ActivityPage";
import { DrawPage } from "../page/DrawPage";
import { VQActivityNet } from "../VQActivityNet";
import { VQActivityManager } from "../VQActivityManager";
import type { VQActivityNode } from "../VQActivityNode";
import { VQActivityPosExtension } from "../VQActivityPosExtension";
import { showBoards } from "./boards";

const DRAWS = "Draw_";
const HUB = "Hub";

/** Whatever an activity without a page of its own has to show. Its tab may hold several activities. */
export class VQActivityStandardPage extends DrawPage<UI_VQActivityStandardPage> {
  static override ui = UI_VQActivityStandardPage;

  private shown: VQActivityNode | undefined;

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.ACTIVITY_RANK_CHANGE, this, (id) => id === this.shown?.id && this.redraw());
  }

  protected show(): void {
    const { ui } = this;
    const parts = this.nodes.filter((node) => node.config.trigger !== "Days");
    // Matched by id, so the choice holds even if the activity has got a new node object.
    const kept = parts.find(({ id }) => id === this.shown?.id);
    // The order is the one kept, the first with something to collect, the first at all, then the
    // page's own node if the filter leaves none. This runs before the tabs are filled, because
    // they compare themselves with `shown`.
    this.select(kept ?? parts.find((node) => this.hasWaiting(node)) ?? parts[0] ?? this._node);
    ui.m_tabs.visible = parts.length > 1;
    ui.m_tabs.setData(parts, (node, tab) => {
      tab.title = node.config.name;
      tab.selected = node === this.shown;
      tab.m_red.visible = this.hasWaiting(node);
      tab.setClick(() => {
        this.select(node);
        this.redraw();
      });
    });
  }

  /**
   * There is nothing to animate, but `endPlay` must still be called: without it `isPlaying` would
   * stay set and block redraws and further draws.
   */
  protected play(): void {
    this.endPlay();
  }

  private select(node: VQActivityNode): void {
    const { ui } = this;
    const isNew = node !== this.shown;
    this.shown = node;
    const { trigger, checkrank } = node.config;
    const entries = this.entriesOf(node);
    // `checkrank` alone does not decide: a trigger that begins with "ReLi" shows its entries even
    // where it is set.
    const isRanking = checkrank > 0 && !trigger.startsWith("ReLi");
    const isHub = trigger === HUB;
    ui.m_kind.selectedPage = isRanking
      ? "ranks"
      : isHub
        ? "hub"
        : trigger.startsWith(DRAWS)
          ? "draw"
          : "entries";
    ui.m_empty.visible = !isRanking && !isHub && entries.length === 0;
    if (isHub) showBoards(ui.m_boards, gathered(node.pos));
    else if (isRanking) {
      // Asked only for a newly shown node. A changed ranking redraws the page and leads back here,
      // so asking each time could send requests without end.
      if (isNew) VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.Ranking, node.id);
      ui.m_ranks.show(node.activityData.rankArr, ({ value1 }) => ({ score: value1 }));
    } else if (trigger.startsWith(DRAWS)) this.showDraw(entries);
    else this.showEntries(ui.m_list, this.inOrder(entries));
  }

  private showDraw(entries: readonly PageEntry[]): void {
    const { m_prizes, m_btn_draw } = this.ui;
    const [first] = entries;
    // The first entry alone sets the price and is the one drawn; the others only add their bonus
    // to the prizes, of which 20 at most are shown.
    const price = first?.row.cost?.slice(0, 1) as ItemPair[] | undefined;
    m_prizes.show(entries.flatMap(({ row }) => row.bonus ?? []).slice(0, 20));
    m_btn_draw.visible = Boolean(price);
    m_btn_draw.show(price?.[0] ?? null);
    m_btn_draw.setClick(() => first && this.draw(first, 1, price ?? null));
  }

  private hasWaiting(node: VQActivityNode): boolean {
    return node.activityData.children.some(({ status }) => status === enumStatus.kelingqu);
  }
}

function gathered(pos: number): number[] {
  // A missing row or list counts as empty and gives no boards.
  const { posArr = [], posArr2 = [] } = VQActivityPosExtension.getCfg(pos) ?? {};
  return [...posArr, ...posArr2].filter((one) => VQActivityManager.ins.isOpenByActivityPos(one));
}
