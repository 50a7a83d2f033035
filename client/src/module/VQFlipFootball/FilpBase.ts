import type { UIComponent } from "../../../../engine";
import type { FilpCollision } from "./FilpCollision";

/** An object of the scene: a component and the body that it follows. */
export abstract class FilpBase<UI extends UIComponent = UIComponent> {
  private _collision: FilpCollision | undefined;

  constructor(readonly ui: UI) {}

  get collision(): FilpCollision {
    return this._collision!;
  }
  set collision(body: FilpCollision) {
    this._collision = body;
    body.gcom = this.ui;
    body.onCollision = (other) => this.onCollision(other);
  }

  onCollision(_other: FilpCollision): void {}

  /** Puts the component where its body is. */
  follow(): void {
    this.ui.setXY(this.collision.localx, this.collision.localy);
  }
}
