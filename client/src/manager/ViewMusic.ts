import { E } from "./E";
import { EventName } from "./EventName";
import type { FUIBase } from "./FGUI";
import { SoundUtils } from "./SoundUtils";

/** The music of an open view. It comes back after a fight, or after a window with music of its own. */
export class ViewMusic {
  constructor(
    private readonly view: FUIBase,
    private readonly id: number,
  ) {}

  start(): void {
    SoundUtils.ins.enter(this.view, this.id);
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this.view, (uiName) => {
      if (uiName === this.view.uiInfo?.uiName) SoundUtils.ins.playMusicById(this.id);
    });
  }

  stop(): void {
    SoundUtils.ins.recoverChapterMusic(undefined, this.view);
  }
}
