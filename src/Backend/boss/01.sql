-- Fights against the guild's boss that somebody has begun and not told the end of, and the best of a day.
CREATE TABLE boss_fight (
    player_id     text PRIMARY KEY,
    begun         integer NOT NULL,
    day           bigint NOT NULL,
    best          bigint NOT NULL
);
