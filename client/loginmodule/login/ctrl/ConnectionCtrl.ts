import { LoginError } from "../../../message/loginService";
import { UI_Reconnecting } from "../../../res/ui/login";
import { E } from "../../../src/manager/E";
import { EventName } from "../../../src/manager/EventName";
import { single } from "../../../src/single";
import { GameSocketManager } from "../../manager/GameSocketManager";
import { LoginLayers } from "../view/LoginLayers";
import { LoginErrManager } from "./LoginErrManager";

/** Tells the player of a lost connection, and takes every tap until it is won back. */
export class ConnectionCtrl {
  static get ins(): ConnectionCtrl {
    return single(ConnectionCtrl);
  }

  /** Why the connection is gone for good, should it come to that. */
  reason: string = LoginError.Network;
  private cover: UI_Reconnecting | undefined;

  init(): void {
    GameSocketManager.ins.on("close", this, this.onClose).on("lost", this, this.onLost);
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, this, this.uncover);
  }

  private onClose(): void {
    if (!GameSocketManager.ins.isReconnecting) return;
    this.cover ??= LoginLayers.ins.top.addChild(UI_Reconnecting.create());
  }

  private onLost(): void {
    this.uncover();
    LoginErrManager.Ins.showAndReload(this.reason);
  }

  private uncover(): void {
    this.cover?.dispose();
    this.cover = undefined;
  }
}
