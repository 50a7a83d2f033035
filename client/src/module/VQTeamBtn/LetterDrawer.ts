import { timer } from "../../../../engine";
import type { LetterRow, UI_VQCSTeamCInviteListView } from "../../../res/ui/VQTeamChallenge";
import { FUIBase, offer } from "../../manager/FGUI";

export enum LetterTab {
  Invitations = 0,
  Applications = 1,
}

const NOTICES = ["暂时没有收到组队邀请", "暂时没有收到组队申请"];

/** Invitations to the player, and applications to his team, in a drawer at the left edge. */
export abstract class LetterDrawer<Letter> extends FUIBase<UI_VQCSTeamCInviteListView> {
  override closesOnMask = true;

  protected tab = LetterTab.Invitations;
  private isClosing = false;
  private shown: [LetterRow, Letter][] = [];

  protected abstract lettersOf(tab: LetterTab): readonly Letter[];
  protected abstract render(letter: Letter, cell: LetterRow): void;
  /** How old it is, or how long it still counts. */
  protected abstract timeText(letter: Letter): string;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_hide.onClick(this, this.onClosePanel);
    ui.m_tab.onChanged(this, this.onTabChanged);
    // An empty tab cannot be chosen by hand.
    for (const [tab, button] of [ui.m_tab0, ui.m_tab1].entries())
      offer(this, button, () =>
        tab === this.tab || this.lettersOf(tab).length > 0 ? undefined : NOTICES[tab],
      );
  }

  override onEnable([tab = LetterTab.Invitations]: readonly [tab?: number] = []): void {
    this.isClosing = false;
    this.ui.m_ani_show.play();
    this.tab = tab;
    this.ui.m_tab.selectedIndex = tab;
    this.refreshList();
    timer.loop(1000, this, this.updateTime);
  }

  /** It may have come by itself: with its last letter it goes, whether that was answered or has run out. */
  protected override redraw(): void {
    const hadLetters = this.shown.length > 0;
    this.refreshList();
    const { Invitations, Applications } = LetterTab;
    const isDone = [Invitations, Applications].every((tab) => this.lettersOf(tab).length === 0);
    if (hadLetters && isDone) this.onClosePanel();
  }

  override onClosePanel(): void {
    if (this.isClosing) return;
    this.isClosing = true;
    this.ui.m_ani_hide.play(() => this.close());
  }

  onTabChanged(): void {
    const chosen: LetterTab = this.ui.m_tab.selectedIndex;
    if (chosen === this.tab) return;
    this.tab = chosen;
    this.redraw();
  }

  refreshList(): void {
    const letters = this.lettersOf(this.tab);
    this.shown = [];
    this.ui.m_none.visible = letters.length === 0;
    this.ui.m_list.setData(letters, (letter, cell) => {
      this.shown.push([cell, letter]);
      this.render(letter, cell);
    });
    this.updateTime();
  }

  updateTime(): void {
    for (const [cell, letter] of this.shown) cell.m_time.text = this.timeText(letter);
  }
}
