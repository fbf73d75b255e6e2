// The vineyard terrace on an autumn afternoon: what never changes, and the plants that its decorations share. x runs from -660 to 1740.
import {seed,rnd,pick,times,each,lerp,mix,tone,lit,haze,M,lin,rad,DOWN,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,scatter,blob,scallop,plan,face,tube,drum,blossom,leafPath,leaf,tree,thicket,shrub,tuft,weeds,litter,glow} from './shapes.mjs';

export const P=plan(670,1040,12), EDGE=-330, DROP=84; // the pergola's middle; the terrace ends at u = EDGE, DROP above the yard
export const AMBER=['#84381C','#C06420','#EC9A2C','#FFC848','#FFF09C'], WINE=['#4C1034','#861838','#BE2C40','#EA5C48','#FFA870'],
  OLIVE=['#2C4430','#4C6C34','#7C9A3C','#B4C450','#ECE88C'], DARK=['#1E2C34','#26463A','#3C663C','#6C9044','#B8BC5C'];
export const SAND=['#FFF0C8','#F4CC90','#C88E70','#86503E'], GRAPE=['#D8A0E8','#8A3CA8','#542070','#341048'], MUSCAT=['#FAFCC0','#C8DC64','#84A43C','#4C6428'],
  CLARET=['#F0687C','#B82448','#7C1238','#520C2C'], SUN=['#FFF6A0','#FFCC28','#EC9414','#A85810'], SQUASH=['#FFD070','#FA9028','#D05818','#8A3414'], DUSK='#48205C';
const NIGHT=['#141C34','#1A3440','#28523E','#54803C','#C8B850'];
export const shade=(x,y,a,b=a*.36)=>blur(5,.36,oval(x+a*.3,y+b*.2,a,b,DUSK));

// The sun is low on the left: what is tall lays a long violet shadow.
const long=(x,y,l,w)=>blur(5,.36,at(x,y,1,oval(l*.48,0,l*.54,w,DUSK),17));

// ---------- plants
export const vineLeaf=(x,y,r,p,t=rnd(.4,.9),turn=rnd(-60,60))=>{const step=Math.round(t*6);return stamp(`vine-leaf${step}-${p[1].slice(1)}`,()=>
  path('M0-9Q6-19 14-13Q21-8 14-2Q23 3 18 10Q13 13 8 10Q7 19 0 23Q-7 19-8 10Q-13 13-18 10Q-23 3-14-2Q-21-8-14-13Q-6-19 0-9Z',lin([tone(p,step/6+.12),tone(p,step/6-.12)]),tone(p,step/6-.42),1.8)
  +line('M0-7V15M0-5L13 7M0-5L-13 7',tone(p,step/6+.25),1.4),x,y,r/20,turn)};
export const grapes=(x,y,k=1,m=GRAPE)=>stamp('grapes-'+m[1].slice(1),()=>line('M0 4q0-8 4-12',M.wood[3],2.5)
  +each([[0,38],[-5,30],[5,29],[-9,20],[9,20],[0,21],[-12,9],[12,9],[-4,11],[5,10]],([u,v])=>oval(u,v,6,6.4,rad(m.slice(0,3),[.35,.3,.75]),m[3],1.2)+oval(u-2,v-2.4,1.4,1.4,'#FFF4F0')),x,y,k);
export const stock=(x,y,k,p,fruit)=>{const v=Math.floor(rnd(0,2));return stamp(`stock${v}-${p[1].slice(1)}${fruit?fruit[1].slice(1):''}`,()=>fade(.25,oval(22,2,46,10,DUSK))+tube('M0 0q-7-14 0-24t-2-22',5,M.rust)
  +path(scallop(0,-58,42,27,14),p[1],p[0],2)+each(scatter(15,0,-60,38,24).reverse(),([u,w])=>vineLeaf(u,w,rnd(12,16),p,.66-u/220-(w+60)/110))+(fruit?grapes(-19,-50,.8,fruit)+grapes(20,-46,.72,fruit):''),x,y,k)};
export const sunflower=(x,y,r)=>stamp('sunflower',()=>each([15,0],o=>each(12,i=>path(leafPath(0,0,o?21:19,i*30+o,.36),lit(SUN,o?.3:.66),SUN[2],.7)))+oval(0,0,8.5,8.5,rad(['#A8642C','#54281C'],[.4,.35,.7]))
  +each(scatter(10,0,0,6,6),([u,v])=>oval(u,v,.9,.9,'#E8A848')),x,y,[r/20,r/21],rnd(-30,30));
export const pumpkin=(x,y,k,m=SQUASH)=>stamp('pumpkin-'+m[1].slice(1),()=>fade(.3,oval(10,0,34,9,DUSK))+each([[-16,14],[16,14],[-8,13],[8,13],[0,10]],([u,a])=>oval(u,-19,a,20,body(m),m[3],1.6))+tube('M0-37q0-8 6-11',3.5,MUSCAT),x,y,k);
const cypress=(x,y,k,p=DARK)=>stamp('cypress-'+p[1].slice(1),()=>path('M0-190C16-140 28-70 22-28Q18 2 0 2Q-20 2-22-30C-26-80-14-140 0-190Z',lin([tone(p,.8),tone(p,.42),tone(p,.12)],[0,.4,1,.5]),tone(p,.1),2)
  +each([[.85,-16,0],[.2,2,16]],([t,a,b])=>path(each(22,(_,q)=>leafPath(rnd(a,b)*(.25+q*.8),-150+q*140,15,-92+rnd(-12,12),.3)),tone(p,t))),x,y,k);

const poppies=(x,y,k)=>tuft(x,y,34*k,OLIVE[1],7)+tuft(x-4,y+2,24*k,OLIVE[2],6)+each(scatter(5,x,y-30*k,26*k,13*k),([u,v],i)=>i%3==2?blossom(u,v,7*k)
  :path(scallop(u,v,8*k,6.5*k,7*k),body(M.red),M.red[3],1.2)+oval(u,v,2.4*k,2*k,GRAPE[3]));
const lavender=(x,y,k)=>stamp('lavender',()=>fade(.3,oval(14,0,44,9,DUSK))+tuft(0,0,36,DARK[2],9)+each(26,i=>{const a=-90+(i%2?1:-1)*(52-i%13*4)+rnd(-5,5),r=i<13?rnd(34,44):rnd(18,30),t=i<13?.1:.36;
  return at(0,0,1,line(`M8 0H${r|0}`,OLIVE[1],2)+line(`M${r|0} 0h16`,M.lilac[3],7)+each(4,j=>oval(r+j*5.4,j%2-.5,3,3.4-j*.3,lit(M.lilac,t+j*.1))),a)}),x,y,k);

// ---------- the farm's animals and things
const goose=(x,y,d,k=1)=>shade(x,y,26*k)+at(x,y,[d*k,k],line('M-4 0v-12M7 0v-12M-4 0h7M7 0h7',SQUASH[2],3)+path('M27-66l14 5-14 4Z',SQUASH[1],SQUASH[3],1.4)
  +path('M-32-36Q-10-32 8-36C16-44 6-60 14-68C26-76 34-60 24-54C22-44 32-36 26-22C16-2-26-6-32-36Z',body(M.cream),M.cream[3],2)+line('M-18-28Q-4-12 12-26',M.cream[2],2.5)+oval(22,-64,1.8,1.8,DUSK));
const cat=(x,y)=>at(x,y,1,tube('M26-6q16 10 8 34',6,SQUASH)+path('M-22 0C-28-34 34-36 32 0Z',body(SQUASH),SQUASH[3],2)+line('M2-25l-2 10M13-24l-3 10M23-18l-4 8',SQUASH[2],3)
  +path('M-40-12L-41-32-30-25H-21L-11-32-10-12C-10 4-40 4-40-12Z',body(SQUASH),SQUASH[3],2)+line('M-35-13q3 3 6 0M-21-13q3 3 6 0M-25-8v1',SQUASH[3],1.8));
const donkey=(x,y)=>{const m=['#E8D0C4','#B89894','#846878','#54384C'];return shade(x,y,70,18)+at(x,y,1,tube('M-50-78q-14 10-12 40',4,m)+each([-28,38,-42,24],(u,i)=>tube(`M${u} -50V${i<2?-10:-4}`,11,m)+oval(u,i<2?-6:0,8,5,m[3]))
  +tube('M30-72L56-112',30,m)+oval(0,-66,54,30,body(m),m[3])+path('M-24-95Q0-99 20-94V-58H-24Z',body(CLARET),CLARET[3],2)+line('M-22-65H18',SUN[1],4)+line('M26-98L46-130',m[3],9)
  +each([[50,-112],[62,-78]],([u,a])=>path(leafPath(u,-128,46,a,.36),m[1],m[3],2))+at(72,-110,1,oval(0,0,32,20,body(m),m[3])+oval(19,1,15,16,M.cream[1],m[3],2),32)+oval(70,-118,3,3.6,DUSK)+oval(94,-100,1.8,1.8,DUSK)+sunflower(52,-130,10))};
const cart=(x,y)=>shade(x,y,100,22)+donkey(x+190,y+8)+at(x,y,1,each(scatter(20,0,-122,72,18),([u,v],i)=>at(u,v,1,grapes(0,-16,.9,i%4==3?MUSCAT:GRAPE),rnd(-70,70)))+tube('M70-56L206-66',6,M.wood)
  +each(3,i=>path(`M${-92+i*3} ${-108+i*20}h${184-i*6}v20h${i*6-184}Z`,lit(M.wood,.7-i*.15),M.wood[3],2))+tube('M-76-116V-48M76-116V-48',6,M.rust)
  +tube('M-38-38H38M0-76V0M-27-65l54 54M27-65l-54 54',4,M.wood)+tube('M-38-38a38 38 0 1 1 0 .1',8,CLARET)+oval(0,-38,8,8,body(M.gold),M.gold[3],2));
const well=(x,y)=>shade(x+10,y+8,84,26)+at(x,y,1,drum(0,0,62,54,SAND)+oval(0,-54,47,19,'#2C6C6C',SAND[3],2)+line('M-62-26q62 50 124 0M-40-32v24M0-26v25M40-32v24M-22 0v24M22 0v24',SAND[2],2)+tube('M-54-54V-160M54-54V-160M-54-122H70v18',7,M.wood)
  +line('M0-120v26',M.wood[3],2)+drum(0,-76,12,18,M.wood)+each(9,(_,t)=>tube(`M${lerp(-56,56,t)} -190L${lerp(-72,72,t)} -148`,13,['#FFB884','#E67848','#B04838','#78302C']))+each(12,i=>vineLeaf(-54+rnd(-9,9),-30-i*11,13,WINE)));

// ---------- far away
const AIR='#FFD8A8';
const cloud=(x,y,k)=>at(x,y,k,path('M-190 14Q-170-6-120-4Q-104-34-56-26Q-20-62 30-34Q78-44 98-12Q170-14 196 14Q0 30-190 14Z',lin(['#FFFBEA','#FFE2B8','#F8B09C'],DOWN))+oval(90,40,110,7,'#FFE6C0'));
const balloon=()=>at(620,430,.46,line('M-13 52L-8 72M13 52L8 72',M.wood[3],2)+path('M-10 70H10L8 85H-8Z',M.wood[1],M.wood[2],2)
  +each([[66,M.rose],[44,M.cream],[18,M.rose]],([w,m])=>path(`M${-w/5} 54C${-w*1.3} 0 ${-w} -52 0-52C${w} -52 ${w*1.3} 0 ${w/5} 54Z`,body(haze(m,.2,AIR)))));
// A hill with rows of vines that fan out downwards.
const hill=(top,a,b,rows,width)=>{const d=curve(top)+'V960H-660Z',y=Math.min(...top.map(q=>q[1]));return path(d,lin([a,b],[0,y,0,y+190],true))+clip(d,each(rows,([x,k,lean,c])=>{
  const strokes=each(k,i=>`M${x+i*width*2.3} ${y}q${lean*.7+i*width*.3} 60 ${lean+i*width*1.1} 230`);return at(3,2,1,line(strokes,mix(c,DUSK,.3),width,.4))+line(strokes,c,width).replace('/>',` stroke-dasharray="1 ${width*.75}"/>`)}))+line(curve(top),'#FFF2C0',3,.5)};
const farm=(x,y,k)=>at(x,y,k,path('M-30 0V-24H8V-52H28V0Z','#FFF0CC')+path('M28 0V-52l9-3V-4Z','#DCAC98')+path('M-35-23l7-12H8v12ZM4-51l17-13 20 10Z','#DC8468')+line('M-20-14v5M-6-14v5M18-42v6','#B48484',5));
const far=()=>{seed(3);return path(curve([[-660,330],[-420,280],[-150,330],[120,318],[400,345],[680,312],[930,268],[1200,325],[1480,272],[1740,320]])+'V520H-660Z',lin(['#D8A0B0','#FFD4A8'],[0,270,0,420],true))
  +hill([[-660,380],[-300,352],[60,392],[380,380],[680,356],[1000,388],[1350,362],[1740,384]],'#D8A0A0','#F4C890',[[-600,12,-90,'#DCA078'],[740,13,110,'#DC987C'],[1380,10,-80,'#CCAC70']],7)
  +farm(540,380,.7)+farm(-300,360,.8)+farm(1340,368,.8)+each([[492,384],[506,382],[584,376],[-350,360],[-250,362],[1290,370],[1392,368]],([x,y])=>cypress(x,y,rnd(.18,.26),haze(DARK,.5,AIR)))
  +hill([[-660,440],[-380,470],[-60,420],[240,440],[560,440],[860,420],[1200,452],[1500,418],[1740,446]],'#FFD070','#C88458',[[-620,9,100,'#D0783C'],[-170,12,-130,'#C45C48'],[1120,9,-70,'#98A048'],[1430,10,110,'#C45C48']],12)
  +each(7,i=>cypress(960+i*30,432+i*4,.3+i*.025,haze(DARK,.3,AIR)))
  +hill([[-660,600],[-350,560],[0,570],[300,530],[560,486],[800,474],[1060,520],[1400,580],[1740,550]],'#F4CC58','#6C7C3C',[],0)};

// ---------- the slope, the terrace and the yard
// A row of vines from far to near: its stocks grow, and leave the haze.
export const receding=(far,near,k0,k1,count,draw)=>{const f=t=>{const s=t*(.55+.45*t);return [lerp(far[0],near[0],s),lerp(far[1],near[1],s),lerp(k0,k1,s)]};
  return path(poly([[far[0]-16*k0,far[1]],[far[0]+70*k0,far[1]+3],[near[0]+76*k1,near[1]+12],[near[0]-20*k1,near[1]+6]]),lin([[0,DUSK,.14],[1,DUSK,.42]],DOWN))+each(count,(i,t)=>draw(...f(t),i))};
const rows=(list,ps)=>each(list,([a,b],j)=>receding([a,590],[b,880],.3,.95,12,(x,y,k,i)=>stock(x,y,k,haze(ps[j%ps.length],i<4?.4:i<8?.2:0,'#F0B878'),i>7?GRAPE:null)));
const flags=()=>each(10,j=>each(18,i=>{const v=-720+i*72+j%2*36,u=250-j*60,q=(a,b)=>P(v+a+rnd(-3,3),u-b+rnd(-3,3));return path(poly([q(4,4),q(68,4),q(68,56),q(4,56)]),lit(SAND,rnd(.45,.8)))}));
export const masonry=(x,y,w,h,m,size=44)=>path(`M${x} ${y}h${w}v${h}h${-w}Z`,lit(m,.05))+each(Math.round(h/21),j=>{const high=h/Math.round(h/21);let s='';
  for(let v=x;v<x+w-6;){const l=Math.min(rnd(.6,1.3)*size,x+w-v);s+=`<rect x="${(v+1.5).toFixed()}" y="${(y+j*high+1.5).toFixed()}" width="${(l-3).toFixed()}" height="${(high-3).toFixed()}" rx="6" fill="${lit(m,rnd(.3,.8)-j*.03)}"/>`;v+=l}return s});
const land=()=>{seed(5);const lip=[P(-1400,EDGE),P(1300,EDGE)],court=poly([P(-640,EDGE),P(-640,190),P(440,190),P(440,EDGE)]);
  return path('M-660 760H1740V1920H-660Z',lin([[0,'#6C7C3C'],[.2,'#C0B048'],[.46,'#D0C454'],[.62,'#98A848'],[.74,'#4C6C3C'],[1,'#282844']],DOWN))
    +rows(times(8,i=>[-480+i*80,-1090+i*160]),[OLIVE,AMBER,WINE])+rows(times(7,i=>[1590-i*80,2130-i*160]),[AMBER,OLIVE,WINE])
    +line('M356 660Q320 750 250 790T290 940','#C8985C',62)+line('M356 660Q320 750 250 790T290 940','#F4D8A0',54)+lavender(190,790,.7)+lavender(178,830,.8)
    +cypress(160,670,1.25)+cypress(118,690,.95)+cypress(1062,640,1.2)
    +each([[450,880],[580,860],[710,870],[840,880],[970,900]],([x,y],i)=>thicket(x,y,1.3,NIGHT,i%2))
    +each([[1040,2.3],[985,1.9],[420,1.25],[930,1.6],[470,1.4],[880,1.45],[525,1.3],[825,1.35],[580,1.42],[775,1.3],[630,1.3],[725,1.4],[678,1.28]],([x,k])=>cypress(x,900+x*.09,k*1.2,NIGHT))
    +each([[-620,900],[-470,905],[-130,905],[20,905],[140,880],[1190,960],[1560,985],[1700,990]],([x,y],i)=>shade(x,y,80,18)+thicket(x,y,.8,i%3?OLIVE:DARK,i%2))
    +blur(26,.7,at(280,1380,1,oval(0,0,460,56,'#FFD860'),10)+oval(-350,1010,260,50,'#F8DC78')+oval(1400,1130,260,60,'#F8DC78'))
    +each(300,()=>{const x=rnd(-660,1740),y=rnd(950,1750),l=rnd()<.5;return stamp(l?'grass-light':'grass-dark',()=>tuft(0,0,16,l?'#F4E088':'#8C943C',4)+tuft(19,5,11,l?'#F4E088':'#8C943C',3),x,y,y/1250)})
    +each([[-420,1240],[-60,1250],[1200,1330],[1560,1330],[-500,1050],[1300,1060]],([x,y])=>fade(.3,path(blob(x,y,rnd(110,170),rnd(22,32),9,.25),OLIVE[2])))
    +path(court,lit(SAND,.3),SAND[3],5)+clip(court,flags()+path(poly([P(-352,EDGE),P(-352,200),P(350,200),P(350,EDGE)]),'#DCAC78',SAND[2],3)+blur(10,.4,path(poly([P(-330,260),P(480,260),P(480,70),P(-280,130)]),DUSK)))
    +each([[-660,-200],[-676,-90],[-660,40],[470,-250],[476,-140],[470,-20]],p=>lavender(...P(...p),.95))
    +blur(6,.46,path(poly([P(-1400,EDGE,-DROP+9),P(1300,EDGE,-DROP+9),P(1300,EDGE-120,-DROP),P(-1400,EDGE-120,-DROP)]),DUSK))
    +face(P(0,EDGE),P(1,EDGE),P(0,EDGE,-1),masonry(-1400,0,2700,DROP,SAND)+fade(.2,path(`M-1400 0H1300V${DROP}H-1400Z`,DUSK))+fade(.25,path('M-1400 0H1300V17H-1400Z',DUSK)))+tube(poly(lip,''),13,SAND)
    +cat(...P(-790,EDGE,6))+each([-1180,-960,-660,560,1000],v=>each([2,4,6,3,5,2,1],(k,i)=>each(k+1,j=>vineLeaf(...P(v+i*21-60+rnd(-6,6),EDGE,8-j*13),rnd(13,17)-j,WINE))))
    +each(30,(_,t)=>tuft(...P(lerp(-1300,1200,t)+rnd(-20,20),EDGE-6,-DROP),rnd(16,28),pick([OLIVE[1],OLIVE[2]])))
    +line('M566 1340Q540 1480 420 1600T380 1980','#B88C54',170)+line('M566 1340Q540 1480 420 1600T380 1980','#ECCC90',160)
    +each(60,(_,t)=>oval(lerp(450,345,Math.min(1,t*1.7))+rnd(-45,55),1510+t*400,rnd(3,8),rnd(2,3.5),pick(['#D0A870','#FFEAB8'])))
    +each([[50,1330],[380,1352],[690,1400],[400,1470],[630,1490],[1060,1400],[-120,1480],[1150,1380],[330,930],[1260,1190]],([x,y])=>weeds(x,y,rnd(.6,.85),OLIVE)+litter(5,x+20,y+12,50,14))
    +each([[-110,1060,330,20],[1190,1120,380,22],[-620,980,300,18],[160,670,170,13],[-360,1030,340,40],[1420,1130,380,44],[-620,1330,420,46]],p=>long(...p))
    +each([[-360,1030,1.3,WINE],[1420,1130,1.35,AMBER],[-620,1330,1.2,AMBER],[1700,1400,1.2,WINE]],([x,y,k,p])=>shade(x+30,y+8,120*k,34*k)+litter(30,x+20,y+10,150,40)+tree(x,y,k,p))
    +cypress(1190,1120,1.6)+cypress(-110,1060,1.5)+cypress(-620,980,1.3)+litter(40,540,1500,560,70)
    +each([[30,1310],[350,1326],[724,1368],[1060,1420],[-40,1440],[-180,1470],[-470,1230],[1500,1360],[1290,1170]],([x,y])=>poppies(x,y,rnd(.85,1.15)))
    +each([[424,1396],[398,1490],[668,1416],[644,1486],[596,1556],[330,1550]],([x,y])=>lavender(x,y,y/1500))
    +cart(-330,1330)+pumpkin(-450,1346,1)+pumpkin(-250,1400,.9,M.cream)+pumpkin(-200,1412,1.1)+well(1270,1384)+goose(1140,1410,-1)+goose(1190,1476,-1,.6)+goose(1240,1480,-1,.55)+goose(1290,1478,-1,.55)};
const border=()=>{seed(8);const deep=haze(WINE,.2,DUSK);
  return each([[-620,1700],[-450,1710],[-280,1700],[-110,1710],[60,1715],[700,1770],[880,1750],[1050,1730],[1220,1740],[1390,1730],[1560,1745],[1720,1750]],([x,y],i)=>stock(x,y,2,i%3?OLIVE:AMBER,GRAPE))
    +each([[-560,1870],[-280,1880],[-10,1880],[190,1930],[640,1940],[860,1900],[1090,1880],[1380,1900],[1660,1890]],([x,y])=>shrub(x,y,2.9,DARK))
    +each([[10,1830],[1075,1840],[-420,1830],[1500,1850]],([x,y])=>each(scatter(12,x,y,130,84),([u,v])=>vineLeaf(u,v,rnd(38,52),deep))+grapes(x+(x<540?46:-46),y-20,2.3))};

export const scenery={
  back:{sky:()=>path('M-660 0H1740V520H-660Z',lin([[0,'#78B4D4'],[.24,'#C8D0C8'],[.46,'#FFDCA0'],[.68,'#FFBC80']],DOWN))+glow(130,250,620,'#FFEAA8',1)+glow(130,250,130,'#FFFFF0',1)+oval(130,250,44,44,'#FFFDE8'),
    clouds:()=>cloud(430,190,.6)+cloud(960,170,.8)+cloud(-380,210,1)+cloud(1440,200,1.1), land:()=>far()+land(), balloon},
  front:{border, light:()=>glow(100,260,760,'#FFB848',.26)+blur(14,.15,each([[520,640],[760,850],[1010,1150]],([a,b])=>path(poly([[130,250],[a,1000],[b,940]]),lin([[0,'#FFF4B8'],[.7,'#FFE080'],[1,'#FFE080',0]],DOWN))))}};
