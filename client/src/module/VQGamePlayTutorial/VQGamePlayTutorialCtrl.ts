/*
 * Turns one event into opening or closing the tutorial window. It listens from its constructor on,
 * so an instance has to exist before the event is raised.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** Opens and closes the illustrated tutorial of a play mode. */
export class VQGamePlayTutorialCtrl {
  static get ins(): VQGamePlayTutorialCtrl {
    return single(VQGamePlayTutorialCtrl);
  }

  constructor() {
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, this, this.onAsked);
  }

  private onAsked(opens: boolean, type = 0): void {
    const view = UINameConst.VQGamePlayTutorialView;
    // When closing, the type plays no part.
    if (!opens) return FGUIManager.ins.closePanel(view.uiName);
    FGUIManager.ins.createOrOpenPanel2(view, { args: [type], showAni: enumWindowAniType.Scale });
  }
}

/**
 * Types the event's arguments for E; a missing type becomes 0 in onAsked.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW]: [opens: boolean, type?: number];
  }
}
