/** A server with a world on disk, and a clock that only the bench moves. */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createGameServer } from "../../server";
import type { GameServer } from "../../server/GameServer";
import { DiskStore } from "../../server/store/DiskStore";

/** Another one brings other finds and draws. */
const SEED = Number(process.env.SEED ?? 1);

export class World {
  server: GameServer;

  private readonly folder = mkdtempSync(join(tmpdir(), "month-"));
  private store = new DiskStore(this.folder);

  constructor(
    private nowMs: number,
    stored: Iterable<[string, string]> = [],
  ) {
    this.store.write(new Map(stored));
    this.server = this.start();
  }

  /** Another world that stands where this one does. */
  copy(): World {
    this.server.save();
    return new World(this.nowMs, this.store.read());
  }

  /** What falls due on the way happens. */
  passTo(nowMs: number): void {
    this.nowMs = Math.max(this.nowMs, nowMs);
    this.server.tick();
  }

  pass(seconds: number): void {
    this.passTo(this.nowMs + seconds * 1000);
  }

  /** Only what the store holds comes back. */
  async restart(): Promise<void> {
    this.server.save();
    await this.store.close();
    this.store = new DiskStore(this.folder);
    this.server = this.start();
  }

  async end(): Promise<void> {
    await this.store.close();
    rmSync(this.folder, { recursive: true });
  }

  private start(): GameServer {
    return createGameServer({ nowMs: () => this.nowMs, seed: SEED }, this.store);
  }
}
