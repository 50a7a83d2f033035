import { motions } from "../../../../art/parts";
import { Ease, timer, tweenMs, tweens, type UIComponent } from "../../../../engine";
import { CLOSE_POPUPS, LoginLayers } from "./LoginLayers";

/** Without a network it may never be whole, and has to tell of that all the same. */
const PATIENCE_MS = 500;

type Framed = UIComponent & { m_mask: UIComponent; m_window: UIComponent };

/** A window over the login screen. It is kept while it is closed, and ends with its layer. */
export class LoginPopup<UI extends Framed> {
  constructor(
    readonly ui: UI,
    private readonly layer = LoginLayers.ins.screen,
  ) {
    ui.visible = false;
    layer.addChild(ui);
    layer.on(CLOSE_POPUPS, ui, () => this.closeView());
    ui.m_mask.onClick(ui, () => this.close());
    ui.getChild("btn_close")?.onClick(ui, () => this.closeView());
  }

  get isOpen(): boolean {
    return this.ui.visible;
  }

  /** Shows it over all others, as soon as it is whole: at first its buttons still lack their faces. */
  popup(): void {
    const { ui } = this;
    this.layer.addChild(ui).visible = true;
    ui.m_window.alpha = 0;
    timer.frameLoop(1, ui, this.moveInWhole);
    timer.once(PATIENCE_MS, ui, this.moveIn);
    this.moveInWhole();
  }

  /** What a tap beside the window does. A window that needs an answer overrides it. */
  close(): void {
    this.closeView();
  }

  closeView(): void {
    this.ui.visible = false;
  }

  private readonly moveInWhole = (): void => {
    if (this.ui.m_window.hasPixels) this.moveIn();
  };

  private readonly moveIn = (): void => {
    const { ui } = this;
    const { milliseconds, ease, from } = motions.popupIn;
    timer.clear(ui, this.moveInWhole);
    timer.clear(ui, this.moveIn);
    ui.m_window.alpha = 1;
    tweens.finish(ui.m_window);
    tweenMs.from(ui.m_window, from, milliseconds, { ease: Ease[ease] });
  };
}
