import { type Envelope, ProtoMessage } from "../client/message/envelope";
import type { Player } from "./Player";

/** The road to one client: a WebSocket, or a pair in memory. */
export interface Link {
  send(frame: Uint8Array): void;
  close(): void;
}

/** One client's connection. Until a login is admitted it has no player, and may only log in. */
export class Connection {
  player: Player | undefined;
  private isOpen = true;

  constructor(private readonly link: Link) {}

  send(envelope: Envelope): void {
    this.sendFrame(ProtoMessage.getIns().encode(envelope));
  }

  sendFrame(frame: Uint8Array): void {
    if (this.isOpen) this.link.send(frame);
  }

  /** Hangs up, or notes that the client has. The player stays in the world. */
  close(): void {
    if (!this.isOpen) return;
    this.isOpen = false;
    this.release();
    this.link.close();
  }

  /** Lets go of the player: nothing more is sent or done in that name. */
  release(): void {
    if (this.player) {
      this.player.connection = undefined;
      this.player.leftAt = this.player.server.now;
    }
    this.player = undefined;
  }
}
