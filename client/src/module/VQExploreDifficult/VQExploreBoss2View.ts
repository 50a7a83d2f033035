/*
 * Shows one flat list in which a header for each reached land is followed by that land's bosses. A
 * refresh rebuilds the entries from the tables and hands them to the list, which picks a header or
 * a card by the entry's type. Opening the view also scrolls to a land.
 */
import { BossCard, BossHeader, UI_VQExploreBoss2View } from "../../../res/ui/VQMainBoss";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreDifficultyTbl, VQExploreWorldMapTbl } from "../../tbl";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { type BossEntry, VQExploreBoss2Item2 } from "./VQExploreBoss2Item2";

type Entry = { type: 1; name: string; land: number } | BossEntry;

/** The bosses of all lands that the player has reached. */
export class VQExploreBoss2View extends FUIBase<UI_VQExploreBoss2View> {
  static override ui = UI_VQExploreBoss2View;
  protected override readonly follows = [EventName.VQ_CHAPTER_BOSS_DIFFICULT_DATA];

  private entries: Entry[] = [];
  /**
   * One wrapper per cell, reused when the cell is filled again; the weak keys don't keep discarded
   * cells alive.
   */
  private readonly cards = new WeakMap<BossCard, VQExploreBoss2Item2>();

  refresh(): void {
    // The entries must be replaced before the list gets them, as the item provider looks types up
    // here by index.
    this.entries = VQExploreWorldMapTbl.rows
      .filter(({ id }) => id <= LevelMgr.getCurExploreMainLandId())
      .flatMap(({ id, name }): Entry[] => [
        { type: 1, name, land: id },
        ...VQExploreDifficultyTbl.getArrByMapId(id).map((row): Entry => ({ type: 2, row })),
      ]);
    this.ui.m_list.setData(this.entries, (entry, cell) => {
      if (entry.type === 1 && "m_txt_title" in cell) cell.m_txt_title.title = entry.name;
      else if (entry.type !== 1 && "m_state" in cell) this.cardOf(cell).setData(entry);
    });
  }

  override onAwake(): void {
    this.ui.m_list.itemProvider = (at) => (this.entries[at].type === 1 ? BossHeader : BossCard);
  }

  override onEnable(land = 1): void {
    this.refresh();
    // If land 1 has two bosses, the header of land 2 is at index 3. A land not listed gives -1,
    // which becomes the top.
    const header = this.entries.findIndex((entry) => entry.type === 1 && entry.land === land);
    this.ui.m_list.scrollToView(Math.max(0, header), false, true);
  }

  protected override redraw(): void {
    this.refresh();
  }

  private cardOf(cell: BossCard): VQExploreBoss2Item2 {
    const card = this.cards.get(cell) ?? new VQExploreBoss2Item2(cell);
    this.cards.set(cell, card);
    return card;
  }
}
