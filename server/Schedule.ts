import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  weekStart,
} from "../client/src/utils/calendar";
import { attempt } from "./attempt";
import { stateOf } from "./state";
import type { States } from "./store/Archive";

interface Appointment {
  time: number;
  name: string;
  argument?: unknown;
}

interface Job {
  run(argument: unknown): void;
  /** For one that recurs: its first time after `time`. */
  after?(time: number): number;
}

/** `movedBy` is in seconds; of the appointments the next is first. */
const diaryOf = stateOf("schedule", (_: Schedule) => ({
  movedBy: 0,
  appointments: [] as Appointment[],
}));

/** The server's clock, and the jobs that run by it. Times are in seconds. */
export class Schedule {
  private readonly jobs = new Map<string, Job>();
  /** The recurring jobs that have not been looked for in the diary yet. */
  private readonly newJobs: string[] = [];
  /** The time of the job that is running. */
  private held: number | undefined;
  /** No job runs at a time before this one: the clock never goes back. */
  private reached = 0;

  constructor(
    readonly states: States,
    private readonly nowMs: () => number,
  ) {}

  get now(): number {
    return this.held ?? this.present;
  }

  private get present(): number {
    return Math.floor(this.nowMs() / 1000) + diaryOf(this).movedBy;
  }

  /** `second` is the time of day: see `timeOfDay`. */
  daily(name: string, second: number, job: () => void): void {
    this.recur(name, job, (time) => dayStart(time, second) + SECONDS_PER_DAY);
  }

  /** `weekday` 1 is Monday. */
  weekly(name: string, weekday: number, second: number, job: () => void): void {
    this.recur(name, job, (time) => {
      const ofThisWeek = weekStart(time, second) + (weekday - 1) * SECONDS_PER_DAY;
      return ofThisWeek > time ? ofThisWeek : ofThisWeek + SECONDS_PER_WEEK;
    });
  }

  /** Of the runs that were missed, one is made up for. */
  every(name: string, seconds: number, job: () => void): void {
    this.recur(name, job, () => this.present + seconds);
  }

  /** What rings whenever it is `set`. Features declare theirs by `alarm`. */
  enterAlarm(name: string, run: (argument: unknown) => void): void {
    this.enter(name, { run });
  }

  /** It rings a second from now at the earliest. */
  set(name: string, time: number, argument?: unknown): void {
    this.appoint({ time: Math.max(time, this.now + 1), name, argument });
  }

  move(seconds: number): void {
    this.catchUp();
    diaryOf(this).movedBy += seconds;
  }

  /** Runs all that is due, in its order, each job at its own time. */
  catchUp(): void {
    if (this.held !== undefined) return;
    const { present } = this;
    const { appointments } = diaryOf(this);
    for (const name of this.newJobs.splice(0))
      if (!appointments.some((one) => one.name === name)) this.appointNext(name, present);
    while (appointments.length > 0 && appointments[0].time <= present) {
      const [{ time, name, argument }] = appointments.splice(0, 1);
      this.held = this.reached = Math.min(Math.max(time, this.reached), present);
      this.appointNext(name, time);
      attempt(name, () => this.jobs.get(name)?.run(argument));
      this.held = undefined;
    }
    this.reached = present;
  }

  private recur(name: string, run: () => void, after: (time: number) => number): void {
    this.enter(name, { run, after });
    this.newJobs.push(name);
  }

  private enter(name: string, job: Job): void {
    if (this.jobs.has(name)) throw new Error(`two jobs are named ${name}`);
    this.jobs.set(name, job);
  }

  private appointNext(name: string, after: number): void {
    const time = this.jobs.get(name)?.after?.(after);
    if (time !== undefined) this.appoint({ time, name });
  }

  private appoint(appointment: Appointment): void {
    const { appointments } = diaryOf(this);
    const at = appointments.findLastIndex(({ time }) => time <= appointment.time) + 1;
    appointments.splice(at, 0, appointment);
  }
}
