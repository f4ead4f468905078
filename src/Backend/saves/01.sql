-- The last copy of each day; a player's newest has the highest version.
CREATE TABLE save (
    player_id     text NOT NULL,
    day           bigint NOT NULL,
    version       bigint NOT NULL,
    summary       text NOT NULL,
    content       text NOT NULL,
    created       bigint NOT NULL,
    PRIMARY KEY (player_id, day)
);
