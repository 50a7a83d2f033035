import { releaseOwner } from "../../core";
import { UIComponent } from "../UIComponent";
import { ScrollPane } from "./ScrollPane";

/** A component whose children scroll. It clips them only while they do not fit. */
export abstract class UIScrollable extends UIComponent {
  readonly scrollPane: ScrollPane = new ScrollPane(this, {
    sync: () => this.sync(),
    moved: (x, y) => this.scrolled(x, y),
  });
  override opaque: boolean | undefined = true;

  private clipsForScrolling = false;

  override dispose(): void {
    releaseOwner(this.scrollPane);
    super.dispose();
  }

  /** Brings the content up to date. */
  protected sync(): void {
    if (!this.destroyed) this.settle();
  }

  protected scrolled(x: number, y: number): void {
    this.inner.position.set(-x, -y);
  }

  protected setContentSize(width: number, height: number): void {
    this.scrollPane.setExtent(this._width, this._height, width, height);
    const { overflows } = this.scrollPane;
    if (overflows === this.clipsForScrolling || this.destroyed) return;
    this.clipped = this.clipsForScrolling = overflows;
  }
}
