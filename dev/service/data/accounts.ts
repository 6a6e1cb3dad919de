export interface Team {
  readonly id: string;
  readonly name: string;
  readonly color: string;
}

export interface User {
  readonly id: string;
  readonly name: string;
  readonly email: string;
  readonly color: string;
  readonly teams: readonly [Team, Team];
}

/** A signed-in user and the team that they work in. */
export interface Account {
  readonly user: User;
  readonly team: Team;
}

export const TEAMS = {
  fernhill: { id: "BFernhill01", name: "Fernhill Studio", color: "#0f766e" },
  bakery: { id: "BBakery0001", name: "Early Bird Bakery", color: "#b4480f" },
  orbit: { id: "BOrbitLabs1", name: "Orbit Labs", color: "#4338ca" },
  choir: { id: "BChoir00001", name: "Harbour Choir", color: "#be185d" },
} as const satisfies Record<string, Team>;

export const USERS = {
  mira: {
    id: "UMira000001",
    name: "Mira Holt",
    email: "mira@fernhill.example",
    color: "#7c3aed",
    teams: [TEAMS.fernhill, TEAMS.bakery],
  },
  theo: {
    id: "UTheo000001",
    name: "Theo Okafor",
    email: "theo@orbit.example",
    color: "#0369a1",
    teams: [TEAMS.orbit, TEAMS.choir],
  },
} as const satisfies Record<string, User>;

/** Without a team id, the user's first team. Nothing for an unknown user or a team that isn't theirs. */
export function findAccount(userId: unknown, teamId?: unknown): Account | undefined {
  const user: User | undefined = Object.values(USERS).find(({ id }) => id === userId);
  const team = teamId == null ? user?.teams[0] : user?.teams.find(({ id }) => id === teamId);
  return user && team && { user, team };
}
