import { attempt } from "./attempt";
import type { GameServer } from "./GameServer";
import { Player } from "./Player";
import { stateOf } from "./state";

const FIRST_PLAYER_ID = 100_001;
export const FIRST_RESIDENT_ID = 90_001;
export const RESIDENT_COUNT = 150;

/** `roles` are those of real accounts, in the order of their ids; `settled` the residents' hooks that have run. */
const censusOf = stateOf("census", (_: GameServer) => ({
  roles: [] as { account: string; serverId: number }[],
  hasResidents: false,
  settled: [] as string[],
}));

/** The role is deleted: nobody can log in to it. */
export const isReleased = ({ account }: Player): boolean => account.startsWith("#");

/** Who lives in the world: the roles of real accounts, and the residents. */
export class Population {
  /** All that there ever were, in the order of their ids. */
  readonly roles: Player[];
  /** Those that nobody has deleted. */
  players: readonly Player[];

  private residentList: Player[] | undefined;
  private readonly residentHooks = new Map<string, (resident: Player) => void>();
  private readonly gatheredHooks: (() => void)[] = [];

  constructor(
    private readonly server: GameServer,
    /** Gives a new player what a beginner has. */
    private readonly begin: (player: Player) => void,
  ) {
    this.roles = censusOf(server).roles.map(
      ({ account, serverId }, at) => new Player(server, FIRST_PLAYER_ID + at, account, serverId),
    );
    this.players = this.roles.filter((role) => !isReleased(role));
  }

  get residents(): readonly Player[] {
    return this.residentList ?? this.settle();
  }

  /** Accounts alone until somebody has asked for the residents. */
  get known(): Player[] {
    return [...this.players, ...(this.residentList ?? [])];
  }

  onResident(name: string, hook: (resident: Player) => void): void {
    if (this.residentHooks.has(name)) throw new Error(`two features settle residents as ${name}`);
    this.residentHooks.set(name, hook);
  }

  get hasResidents(): boolean {
    return this.residentList !== undefined;
  }

  onGathered(hook: () => void): void {
    this.gatheredHooks.push(hook);
  }

  find(username: string): Player | undefined {
    const id = Number(username);
    if (String(id) !== username) return undefined;
    const isResident = id >= FIRST_RESIDENT_ID && id < FIRST_RESIDENT_ID + RESIDENT_COUNT;
    return isResident ? this.residents[id - FIRST_RESIDENT_ID] : this.roles[id - FIRST_PLAYER_ID];
  }

  add(account: string, serverId: number): Player {
    const { server, roles } = this;
    const player = new Player(server, FIRST_PLAYER_ID + roles.length, account, serverId);
    censusOf(server).roles.push({ account, serverId });
    roles.push(player);
    this.players = [...this.players, player];
    this.begin(player);
    return player;
  }

  /** The role stays, for those who keep its name, under an account that nobody can log in to. */
  release(player: Player): void {
    player.account = `#${player.id}`;
    censusOf(this.server).roles[player.id - FIRST_PLAYER_ID].account = player.account;
    this.players = this.players.filter((one) => one !== player);
  }

  /** The list stands before the hooks run: they may ask for it. */
  private settle(): Player[] {
    const { server } = this;
    const census = censusOf(server);
    const residents = (this.residentList = Array.from(
      { length: RESIDENT_COUNT },
      (_, at) => new Player(server, FIRST_RESIDENT_ID + at, "", server.newestRealm),
    ));
    if (!census.hasResidents) residents.forEach(this.begin);
    census.hasResidents = true;
    for (const [name, hook] of this.residentHooks) {
      if (census.settled.includes(name)) continue;
      census.settled.push(name);
      for (const resident of residents) attempt(`residents: ${name}`, () => hook(resident));
    }
    for (const hook of this.gatheredHooks) attempt("the residents", hook);
    return residents;
  }
}
