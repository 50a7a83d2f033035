/*
 * Draws several activities as one tree: a title node for an activity, with its exchange rows as
 * children. The activities share the page's position and `clientkey`, and an exchange carries its
 * own activity along, so that the lock is judged by the stall it hangs under and not by the page's
 * node. Showing the page throws the tree away and builds it again, so what the player folded is
 * first saved by activity id and then put back.
 */
import { TreeNode } from "../../../../engine";
import { type ExchangeRow, UI_VQActivityDuiHuan2View } from "../../../res/ui/VQOffers";
import { ServerTime } from "../../utils/ServerTime";
import type { PageEntry } from "../VQActivity/entries";
import { openInstruction } from "../VQActivity/page/ActivityPage";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { ExchangePage } from "./ExchangePage";

interface Exchange extends PageEntry {
  /** The activity that the row belongs to. */
  source: VQActivityNode;
}

/**
 * The data of a tree node: an exchange for a child, the activity itself for a title. The renderer
 * tells them apart by the `source` field.
 */
type Entry = Exchange | VQActivityNode;
type TitleCell = Exclude<UI_VQActivityDuiHuan2View["m_tree"]["cells"][number], ExchangeRow>;

/** The exchanges of a festival, under the name of each of its stalls. */
export class VQActivityDuiHuan2View extends ExchangePage<UI_VQActivityDuiHuan2View> {
  static override ui = UI_VQActivityDuiHuan2View;

  /** The stalls that the player has folded up. */
  private readonly folded = new Set<number>();

  override onAwake(): void {
    super.onAwake();
    this.ui.m_tree.nodeRenderer = ({ data, expanded }, cell) =>
      this.onTreeItemRender(data as Entry, cell, expanded);
  }

  protected override show(): void {
    super.show();
    const { rootNode } = this.ui.m_tree;
    // Must run before the children are removed, as the old nodes alone know what is folded. On the
    // first show there are none, so the stalls start out expanded.
    for (const { data, expanded } of rootNode.children) {
      const { id } = data as VQActivityNode;
      if (expanded) this.folded.delete(id);
      else this.folded.add(id);
    }
    rootNode.removeChildren();
    for (const source of this.stalls()) {
      const title = new TreeNode<unknown>(source, true);
      // The copy adds `source` without touching the entry that the page handed out; `row` and
      // `data` stay shared with it.
      for (const entry of this.entriesOf(source))
        title.addChild(new TreeNode({ ...entry, source }));
      rootNode.addChild(title);
      title.expanded = !this.folded.has(source.id);
    }
  }

  /**
   * Takes in all activities at this position, also those with another `clientkey` that `stalls`
   * leaves out.
   */
  protected override quietIds(): number[] {
    return VQActivityManager.ins.getNodeArrByPos(this._node.pos).map(({ id }) => id);
  }

  /**
   * The lock of the stall outranks the other reasons, which `ExchangePage` gives.
   */
  protected override whyNoTrade(entry: PageEntry): string | undefined {
    return isLocked((entry as Exchange).source) ? "未解锁" : super.whyNoTrade(entry);
  }

  private stalls(): VQActivityNode[] {
    return VQActivityManager.ins
      .getNodeArrByPos(this._node.pos)
      .filter(({ config }) => config.clientkey === this._node.config.clientkey);
  }

  private onTreeItemRender(entry: Entry, cell: TitleCell | ExchangeRow, expanded: boolean): void {
    if ("source" in entry) {
      const row = cell as ExchangeRow;
      this._renderItem(entry, row);
      row.m_c2.selectedIndex = Number(isLocked(entry.source));
      return;
    }
    const title = cell as TitleCell;
    const { name, desc } = entry.config;
    title.m_name.text = name;
    title.m_arrow.rotation = expanded ? 90 : 0;
    title.m_c1.selectedIndex = Number(isLocked(entry));
    title.m_lockText.text = isLocked(entry) ? "还没开张" : "";
    title.m_btn_explain.visible = Boolean(desc);
    title.m_btn_explain.setClick(() => openInstruction(desc ?? "", name));
  }
}

/**
 * Asks the server's clock anew on each call, so a stall that opens in the meantime counts as open
 * from the next drawing or trade check on.
 */
const isLocked = (source: VQActivityNode): boolean => !source.isOpenAt(ServerTime.serverTime);
