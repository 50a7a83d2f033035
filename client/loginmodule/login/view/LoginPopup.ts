import { motions } from "../../../../art/parts";
import { Ease, tweenMs, tweens, type UIComponent } from "../../../../engine";
import { CLOSE_POPUPS, LoginLayers } from "./LoginLayers";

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

  /** Shows it over all others. */
  popup(): void {
    const { ui } = this;
    const { milliseconds, ease, from } = motions.popupIn;
    this.layer.addChild(ui).visible = true;
    tweens.finish(ui.m_window);
    tweenMs.from(ui.m_window, from, milliseconds, { ease: Ease[ease] });
  }

  /** What a tap beside the window does. A window that needs an answer overrides it. */
  close(): void {
    this.closeView();
  }

  closeView(): void {
    this.ui.visible = false;
  }
}
